import { Pressable, Text, View } from 'react-native';

import { ActionButton } from '../../../components/ActionButton';
import { CoverImage } from '../../../components/CoverImage';
import { a11yBtn, minHitSlop } from '../../../feedback/a11y';
import { Icon } from '../../../feedback/Icon';
import { useToast } from '../../../feedback/ToastProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import {
  askForCamera,
  askForGallery,
  pickPicture,
  takePicture,
} from '../../../utils/pictures';
import type { Cover } from './draft';

const OPTIONS = { crop: [2, 3] as [number, number], quality: 0.85 };

interface Props {
  cover: Cover | null;
  onChange: (cover: Cover | null) => void;
}

export function CoverField({ cover, onChange }: Props) {
  const { showToast } = useToast();

  const pick = async () => {
    if (!(await askForGallery())) return void showToast('Accès galerie refusé', 'error');
    const picture = await pickPicture(OPTIONS);
    if (picture) onChange({ picture });
  };
  const take = async () => {
    if (!(await askForCamera())) return void showToast('Accès caméra refusé', 'error');
    const picture = await takePicture(OPTIONS);
    if (picture) onChange({ picture });
  };

  return (
    <View style={styles.field}>
      <Text style={styles.label}>Photo de couverture (optionnel)</Text>
      {cover ? (
        <View>
          <CoverImage
            coverUrl={'address' in cover ? cover.address : cover.picture.uri}
            resizeMode="contain"
            style={styles.preview}
          />
          <Pressable
            {...a11yBtn('Supprimer la photo')}
            hitSlop={minHitSlop}
            onPress={() => onChange(null)}
            style={({ pressed }) => [styles.remove, pressed && styles.pressed]}
          >
            <View style={styles.disc}>
              <Icon name="x" size={16} color="#FFFFFF" />
            </View>
          </Pressable>
        </View>
      ) : (
        <View style={styles.buttons}>
          <ActionButton
            icon="image"
            label="Galerie"
            accessibilityLabel="Choisir depuis la galerie"
            onPress={() => void pick()}
            style={styles.button}
          />
          <ActionButton
            icon="camera"
            label="Caméra"
            accessibilityLabel="Prendre une photo"
            onPress={() => void take()}
            style={styles.button}
          />
        </View>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  field: { gap: Spacing.sm },
  label: {
    color: Colors.textMuted,
    fontFamily: Typography.sansMedium,
    fontSize: 11,
    letterSpacing: 1,
    textTransform: 'uppercase',
  },
  preview: { width: '100%', height: 200, borderRadius: Radius.md },
  // The disc is 28 across; what can be tapped reaches to the corner.
  remove: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
  disc: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: 'rgba(0,0,0,0.6)',
  },
  pressed: { opacity: 0.7 },
  buttons: { flexDirection: 'row', gap: Spacing.sm },
  button: { flex: 1 },
}));
