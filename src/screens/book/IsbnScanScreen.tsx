import { useState } from 'react';
import { ActivityIndicator, View } from 'react-native';

import { useAppNavigation } from '../../app/navigation/useAppNavigation';
import { useCameraAccess } from '../../hooks/useCameraAccess';
import { themedStyles } from '../../theme/themedStyles';
import { AcceptedPage } from './scan/AcceptedPage';
import { CameraPage } from './scan/CameraPage';
import { ManualDialog } from './scan/ManualDialog';
import { PermissionPage } from './scan/PermissionPage';
import { CAMERA_GOLD } from './scan/cameraColors';
import { useIsbnScan } from './scan/useIsbnScan';

/** Reads the barcode on a book's back, or takes its ISBN as typed. */
export function IsbnScanScreen() {
  const navigation = useAppNavigation();
  const { access, ask } = useCameraAccess();
  const { isAccepted, accept, handleBarcodeScanned } = useIsbnScan();
  const [isTyping, setTyping] = useState(false);

  const cancel = () => navigation.goBack();
  const type = () => setTyping(true);

  if (isAccepted) return <AcceptedPage />;
  if (access === 'unknown') {
    return (
      <View style={styles.waiting}>
        <ActivityIndicator size="large" color={CAMERA_GOLD} />
      </View>
    );
  }
  return (
    <>
      {access === 'granted' ? (
        <CameraPage onCode={handleBarcodeScanned} onType={type} onCancel={cancel} />
      ) : (
        <PermissionPage canAsk={access === 'askable'} onAsk={ask} onType={type} onCancel={cancel} />
      )}
      {isTyping && <ManualDialog accept={accept} onClose={() => setTyping(false)} />}
    </>
  );
}

const styles = themedStyles(() => ({
  waiting: { flex: 1, justifyContent: 'center', backgroundColor: '#000' },
}));
