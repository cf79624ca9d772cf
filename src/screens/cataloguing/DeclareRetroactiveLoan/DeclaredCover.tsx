import { View } from 'react-native';

import { CoverImage } from '../../../components/book/CoverImage';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { useCoverPicker } from '../../../components/pictures/useCoverPicker';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius } from '../../../theme/tokens';
import type { Cover } from './declaredBook';

interface Props {
  cover: Cover | null;
  onChange: (cover: Cover | null) => void;
}

export function DeclaredCover({ cover, onChange }: Props) {
  const { cutter, pickCoverFromCamera, pickCoverFromGallery } = useCoverPicker(
    (picture) => onChange({ picture }),
    'declared book',
  );
  return (
    <View style={layout.stack}>
      <FieldLabel>Photo de couverture (optionnel)</FieldLabel>
      {cover ? (
        <View>
          <CoverImage
            cover={{ cover_url: 'address' in cover ? cover.address : cover.picture.uri }}
            resizeMode="contain"
            style={styles.preview}
          />
          <Touch label="Supprimer la photo" onPress={() => onChange(null)} style={styles.remove}>
            <View style={styles.disc}>
              <Icon name="x" size={16} color="#FFFFFF" />
            </View>
          </Touch>
        </View>
      ) : (
        <View style={layout.columns}>
          <Button
            look="outline"
            size="card"
            icon="image"
            label="Galerie"
            accessibilityLabel="Choisir depuis la galerie"
            onPress={() => void pickCoverFromGallery()}
            style={layout.fill}
          />
          <Button
            look="outline"
            size="card"
            icon="camera"
            label="Caméra"
            accessibilityLabel="Prendre une photo"
            onPress={() => void pickCoverFromCamera()}
            style={layout.fill}
          />
        </View>
      )}
      {cutter}
    </View>
  );
}

const styles = themedStyles(() => ({
  preview: { width: '100%', height: 200, borderRadius: Radius.md },
  // Larger than the disc that shows: it takes taps up to the corner.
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
}));
