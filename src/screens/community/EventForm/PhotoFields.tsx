import { Platform, Text, View } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { IconTouchable } from '../../../components/icons/Icon';
import { Input } from '../../../components/inputs/Input';
import { TeziAlert } from '../../../feedback/TeziAlert';
import { compressImage } from '../../../platform/device/compressImage';
import { askForGallery, pickPictures } from '../../../platform/device/pictures';
import { Picture } from '../../../platform/views/Picture';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame, Radius, Spacing, Typography } from '../../../theme/tokens';
import type { NewPhoto } from './photosForm';

const MAX_PHOTOS = 10;

interface Props {
  photos: NewPhoto[];
  onChange: (apply: (photos: NewPhoto[]) => NewPhoto[]) => void;
  isClosed: boolean;
  isPreparing: boolean;
  prepare: (work: () => Promise<void>) => void;
}

export function PhotoFields({ photos, onChange, isClosed, isPreparing, prepare }: Props) {
  const add = async () => {
    if (!(await askForGallery())) {
      TeziAlert.show('Permission refusée', "Autorisez l'accès à la galerie dans les réglages.");
      return;
    }
    const picking = pickPictures(MAX_PHOTOS - photos.length, 0.85).catch(() =>
      TeziAlert.show('Erreur', 'Photo indisponible.'),
    );
    // Browsers may never tell that nothing was chosen: there the form waits only after the choice.
    if (Platform.OS === 'web') await picking;
    prepare(async () => {
      const picked = (await picking) ?? [];
      const smaller = await Promise.all(picked.map(({ uri }) => compressImage(uri, 'event')));
      const added = smaller.map((uri) => ({ uri, caption: '' }));
      onChange((known) => [...known, ...added].slice(0, MAX_PHOTOS));
    });
  };

  return (
    <View style={styles.fields}>
      <Text style={texts.muted}>
        {"Ajoutez jusqu'à 10 photos promotionnelles. La première sera la photo de couverture."}
      </Text>
      {photos.map((photo, index) => (
        <View key={`${photo.uri} ${index}`} style={styles.photo}>
          <View style={styles.picture}>
            <Picture source={photo.uri} />
            {index === 0 && (
              <Text maxFontSizeMultiplier={1.4} style={styles.cover}>
                Couverture
              </Text>
            )}
            {!isClosed && (
              <IconTouchable
                name="x"
                size={18}
                color="#FFFFFF"
                accessibilityLabel="Retirer cette photo"
                onPress={() => onChange((known) => known.filter((other) => other !== photo))}
                style={styles.remove}
              />
            )}
          </View>
          <Input
            value={photo.caption}
            onChangeText={(caption) =>
              onChange((known) =>
                known.map((other) => (other === photo ? { ...photo, caption } : other)),
              )
            }
            placeholder="Légende (optionnel)"
            editable={!isClosed}
            style={styles.caption}
          />
        </View>
      ))}
      {photos.length < MAX_PHOTOS && (
        <Button
          look="tinted"
          icon="image"
          label={photos.length > 0 ? "Ajouter d'autres" : 'Ajouter des photos'}
          accessibilityLabel="Ajouter des photos"
          loading={isPreparing}
          disabled={isClosed}
          onPress={add}
        />
      )}
    </View>
  );
}

const VEIL = 'rgba(0,0,0,0.55)';

const styles = themedStyles(() => ({
  fields: { gap: Spacing.md },
  photo: {
    overflow: 'hidden',
    ...frame(),
  },
  picture: { height: 180, backgroundColor: Colors.bgCardDeep },
  cover: {
    position: 'absolute',
    top: 12,
    left: 12,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: Radius.full,
    backgroundColor: Colors.gold,
    color: Colors.textInverse,
    fontFamily: Typography.sansBold,
    fontSize: 12,
  },
  remove: {
    position: 'absolute',
    top: 8,
    right: 8,
    borderRadius: Radius.full,
    backgroundColor: VEIL,
  },
  caption: { margin: 12 },
}));
