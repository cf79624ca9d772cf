import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { themedStyles } from '../../theme/themedStyles';
import { Radius, Spacing } from '../../theme/tokens';
import { IconTouchable } from '../icons/Icon';
import { Layer } from '../sheets/Layer';
import { ZoomablePicture } from './ZoomablePicture';

interface Props {
  address: string | null;
  onClose: () => void;
  label?: string;
  closeLabel?: string;
}

export function PictureViewer({
  address,
  onClose,
  label = 'Image',
  closeLabel = "Fermer l'aperçu de l'image",
}: Props) {
  const { top } = useSafeAreaInsets();
  return (
    <Layer visible={address !== null} onClose={onClose} label="Aperçu de l'image" animation="fade">
      <View style={styles.room}>
        {address ? <ZoomablePicture address={address} label={label} /> : null}
        <IconTouchable
          name="x"
          size={22}
          color="#fff"
          accessibilityLabel={closeLabel}
          onPress={onClose}
          style={[styles.close, { top: top + Spacing.md }]}
        />
      </View>
    </Layer>
  );
}

const styles = themedStyles(() => ({
  room: { flex: 1, backgroundColor: 'rgba(0,0,0,0.92)' },
  close: {
    position: 'absolute',
    right: Spacing.md,
    borderRadius: Radius.full,
    backgroundColor: 'rgba(255,255,255,0.15)',
  },
}));
