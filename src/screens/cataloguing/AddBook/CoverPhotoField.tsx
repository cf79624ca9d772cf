import { Text, View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { useCoverPicker } from '../../../components/pictures/useCoverPicker';
import { useToast } from '../../../feedback/useToast';
import { alert } from '../../../platform/device/alert';
import { Picture } from '../../../platform/views/Picture';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import type { Cover } from './bookForm';

interface Props {
  cover: Cover | null;
  onChange: (cover: Cover | null) => void;
}

export function CoverPhotoField({ cover, onChange }: Props) {
  const { showToast } = useToast();
  const isFromIsbn = cover?.isFromIsbn ?? false;

  const { cutter, pickCoverFromCamera, pickCoverFromGallery } = useCoverPicker(
    ({ uri }) => onChange({ uri, isFromIsbn: false }),
    'new book',
  );

  const chooseSource = () =>
    alert('Photo de couverture', "Choisissez la source de l'image.", [
      { text: 'Annuler', style: 'cancel' },
      { text: 'Caméra', onPress: () => void pickCoverFromCamera() },
      { text: 'Galerie', onPress: () => void pickCoverFromGallery() },
    ]);

  const dropBrokenCover = () => {
    if (!isFromIsbn) return;
    onChange(null);
    showToast('Couverture indisponible', 'error');
  };

  const state = isFromIsbn ? 'Couverture récupérée via ISBN' : 'Photo sélectionnée';
  const invitation = isFromIsbn ? 'appuyer pour remplacer' : 'appuyer pour changer';
  return (
    <View style={styles.field}>
      <FieldLabel>{`Photo de couverture${isFromIsbn ? ' (depuis ISBN)' : ''}`}</FieldLabel>
      <Touch
        label={cover ? `${state}, ${invitation}` : 'Ajouter une photo de couverture'}
        onPress={chooseSource}
        style={styles.box}
      >
        {cover ? (
          <>
            <View style={styles.picture}>
              <Picture key={cover.uri} source={cover.uri} fit="contain" onError={dropBrokenCover} />
            </View>
            <Text style={[texts.small, texts.centred]}>{`${state} — ${invitation}`}</Text>
          </>
        ) : (
          <>
            <Icon name="camera" size={28} color={Colors.gold} />
            <Text style={texts.link}>Appuyer pour ajouter une photo</Text>
            <Text style={[texts.small, texts.centred]}>JPG, PNG · Max 5 Mo</Text>
          </>
        )}
      </Touch>
      {cutter}
    </View>
  );
}

const styles = themedStyles(() => ({
  field: { gap: Spacing.sm, marginBottom: Spacing.md },
  box: {
    alignItems: 'center',
    gap: Spacing.sm,
    padding: Spacing.md,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgInput,
  },
  picture: { width: 120, height: 180 },
}));
