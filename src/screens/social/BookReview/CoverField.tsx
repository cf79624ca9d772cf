import { useState } from 'react';
import { Image, Text, View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import type { Size } from '../../../components/pictures/cropping';
import { FreeCropModal, type LocalPicture } from '../../../components/pictures/FreeCropModal';
import { useToast } from '../../../feedback/useToast';
import { askForGallery, pickPicture } from '../../../platform/device/pictures';
import { Picture } from '../../../platform/views/Picture';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import type { Cover } from './reviewForm';

interface Props {
  cover: Cover | null;
  onChange: (cover: Cover | null) => void;
}

const measure = (uri: string) =>
  new Promise<Size | null>((resolve) => {
    Image.getSize(
      uri,
      (width, height) => resolve({ width, height }),
      () => resolve(null),
    );
  });

export function CoverField({ cover, onChange }: Props) {
  const { showToast } = useToast();
  const [uncut, setUncut] = useState<LocalPicture | null>(null);

  const pick = async () => {
    if (!(await askForGallery())) {
      showToast('Accès à la galerie refusé', 'error');
      return;
    }
    const picked = await pickPicture({ quality: 1 }).catch(
      () => void showToast('Couverture indisponible', 'error'),
    );
    if (!picked) return;
    const { uri, width, height } = picked;
    const size = width && height ? { width, height } : await measure(uri);
    if (size) setUncut({ uri, ...size });
    else onChange({ ...cover, uri });
  };

  return (
    <View style={styles.field}>
      <FieldLabel>Photo de couverture (optionnel)</FieldLabel>
      <View style={styles.box}>
        <Touch
          label={cover ? 'Modifier la photo de couverture' : 'Ajouter une photo de couverture'}
          onPress={pick}
          style={styles.button}
        >
          {cover ? (
            <>
              <View style={[styles.picture, { height: heightOf(cover) }]}>
                <Picture source={cover.uri} />
              </View>
              <View style={layout.fill}>
                <Text style={texts.medium}>Photo sélectionnée</Text>
                <Text style={texts.small}>Touchez pour recadrer à nouveau</Text>
              </View>
            </>
          ) : (
            <>
              <Icon name="camera" size={22} color={Colors.gold} />
              <Text style={texts.link}>Ajouter une photo</Text>
            </>
          )}
        </Touch>
        {cover && (
          <IconTouchable
            name="x"
            size={20}
            color={Colors.danger}
            accessibilityLabel="Retirer la photo"
            onPress={() => onChange(null)}
          />
        )}
      </View>
      <FreeCropModal
        picture={uncut}
        onCancel={() => setUncut(null)}
        onDone={(picture) => {
          setUncut(null);
          onChange(picture);
        }}
      />
    </View>
  );
}

const WIDTH = 64;

const heightOf = ({ width, height = 0 }: Cover) =>
  width ? Math.max(24, Math.min(110, Math.round((WIDTH * height) / width))) : 36;

const styles = themedStyles(() => ({
  field: { gap: Spacing.xs, marginTop: Spacing.sm },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgInput,
  },
  button: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    padding: 12,
  },
  picture: { width: WIDTH, overflow: 'hidden', borderRadius: Radius.sm },
}));
