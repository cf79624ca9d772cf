import { Pressable, View } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { CoverImage } from '../../../components/book/CoverImage';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { a11yBtn, minHitSlop } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius, Spacing } from '../../../theme/tokens';
import { useCoverPicker } from '../../../hooks/useCoverPicker';
import type { Cover } from './declaredBook';

interface Props {
  cover: Cover | null;
  onChange: (cover: Cover | null) => void;
}

export function DeclaredCover({ cover, onChange }: Props) {
  const { pickCoverFromCamera, pickCoverFromGallery } = useCoverPicker((picture) =>
    onChange({ picture }),
  );
  return (
    <View style={styles.field}>
      <FieldLabel>Photo de couverture (optionnel)</FieldLabel>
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
          <Button
            look="outline"
            size="card"
            icon="image"
            label="Galerie"
            accessibilityLabel="Choisir depuis la galerie"
            onPress={() => void pickCoverFromGallery()}
            style={styles.button}
          />
          <Button
            look="outline"
            size="card"
            icon="camera"
            label="Caméra"
            accessibilityLabel="Prendre une photo"
            onPress={() => void pickCoverFromCamera()}
            style={styles.button}
          />
        </View>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  field: { gap: Spacing.sm },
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
