import { use, useEffect, useState } from 'react';
import { Text, View } from 'react-native';

import { ToastContext } from '../../feedback/toastList';
import { useIsInFront } from '../../hooks/useIsInFront';
import { useOnlineStatus } from '../../hooks/useOnlineStatus';
import { a11yImg } from '../../platform/a11y';
import { Spinner } from '../../platform/views/Spinner';
import { texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius } from '../../theme/tokens';

// The QR library is large: browsers load it with the first code.
const load = () => import('react-native-qrcode-svg');
type Drawing = Awaited<ReturnType<typeof load>>['default'];
let loaded: Drawing | null = null;

interface Props {
  code: string;
  size?: number;
  /** Background colour: must be light, or cameras cannot read the code. */
  paper?: string;
}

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
      // Loaded again when the connection is back.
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
          // A code too long to draw can still be copied.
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
