import { View } from 'react-native';
import QRCode from 'react-native-qrcode-svg';

import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius } from '../../theme/tokens';
import { a11yImg } from '../../utils/a11y';

/** A code for another phone's camera. */
export function QrImage({ code }: { code: string }) {
  return (
    <View {...a11yImg('QR code')} style={styles.frame}>
      <QRCode
        value={code}
        size={220}
        color={Colors.text}
        // Too long to be drawn, a code can still be copied.
        onError={() => undefined}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  // Readers need an empty margin, four of the code's own squares wide.
  frame: { padding: 32, borderRadius: Radius.lg, backgroundColor: '#FFFFFF' },
}));
