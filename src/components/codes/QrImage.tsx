import { lazy, Suspense } from 'react';
import { View } from 'react-native';

import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius } from '../../theme/tokens';
import { a11yImg } from '../../utils/a11y';

// What draws it is heavy for a browser: it comes with the first code.
const QRCode = lazy(() => import('react-native-qrcode-svg'));

interface Props {
  code: string;
  size?: number;
  /** What the code is drawn on: light. */
  paper?: string;
}

/** A code for another phone's camera. */
export function QrImage({ code, size = 220, paper = '#FFFFFF' }: Props) {
  return (
    <View {...a11yImg('QR code')} style={[styles.frame, { backgroundColor: paper }]}>
      <Suspense fallback={<View style={{ width: size, height: size }} />}>
        <QRCode
          value={code}
          size={size}
          color={Colors.text}
          backgroundColor={paper}
          // Too long to be drawn, a code can still be copied.
          onError={() => undefined}
        />
      </Suspense>
    </View>
  );
}

const styles = themedStyles(() => ({
  // Readers need an empty margin, four of the code's own squares wide.
  frame: { padding: 32, borderRadius: Radius.lg },
}));
