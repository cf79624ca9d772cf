import { lazy, Suspense } from 'react';
import { View } from 'react-native';

import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius } from '../../theme/tokens';
import { a11yImg } from '../../utils/a11y';

const SIZE = 220;

// What draws it is heavy for a browser: it comes with the first code.
const QRCode = lazy(() => import('react-native-qrcode-svg'));

/** A code for another phone's camera. */
export function QrImage({ code }: { code: string }) {
  return (
    <View {...a11yImg('QR code')} style={styles.frame}>
      <Suspense fallback={<View style={styles.room} />}>
        <QRCode
          value={code}
          size={SIZE}
          color={Colors.text}
          // Too long to be drawn, a code can still be copied.
          onError={() => undefined}
        />
      </Suspense>
    </View>
  );
}

const styles = themedStyles(() => ({
  // Readers need an empty margin, four of the code's own squares wide.
  frame: { padding: 32, borderRadius: Radius.lg, backgroundColor: '#FFFFFF' },
  room: { width: SIZE, height: SIZE },
}));
