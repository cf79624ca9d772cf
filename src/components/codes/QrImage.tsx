import { use, useEffect, useState } from 'react';
import { Text, View } from 'react-native';

import { ToastContext } from '../../feedback/toastList';
import { useIsInFront } from '../../hooks/useIsInFront';
import { useOnlineStatus } from '../../hooks/useOnlineStatus';
import { a11yImg } from '../../platform/a11y';
import { texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius } from '../../theme/tokens';
import { Spinner } from '../../platform/views/Spinner';

// What draws it is heavy for a browser: it comes with the first code.
const load = () => import('react-native-qrcode-svg');
type Drawing = Awaited<ReturnType<typeof load>>['default'];
let loaded: Drawing | null = null;

interface Props {
  code: string;
  size?: number;
  /** What the code is drawn on: light. */
  paper?: string;
}

/** A code for another phone's camera. */
export function QrImage({ code, size = 220, paper = '#FFFFFF' }: Props) {
  const isOnline = useOnlineStatus();
  const [QRCode, setDrawing] = useState(() => loaded);
  useEffect(() => {
    if (loaded) return;
    load().then(
      (module) => {
        loaded = module.default;
        setDrawing(() => loaded);
      },
      // Asked for again when the connection is back.
      () => undefined,
    );
  }, [isOnline]);

  const toasts = use(ToastContext);
  const isInFront = useIsInFront();
  useEffect(() => (isInFront ? toasts?.addCode() : undefined), [toasts, isInFront]);

  return (
    <View {...(QRCode && a11yImg('QR code'))} style={[styles.frame, { backgroundColor: paper }]}>
      {QRCode ? (
        <QRCode
          value={code}
          size={size}
          color={Colors.text}
          backgroundColor={paper}
          // Too long to be drawn, a code can still be copied.
          onError={() => undefined}
        />
      ) : (
        <View style={[styles.missing, { width: size, height: size }]}>
          {isOnline ? (
            <Spinner />
          ) : (
            <Text style={[texts.small, texts.centred]}>
              Le code s’affichera dès le retour de la connexion.
            </Text>
          )}
        </View>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  // Readers need an empty margin, four of the code's own squares wide.
  frame: { padding: 32, borderRadius: Radius.lg },
  missing: { justifyContent: 'center' },
}));
