import { useState } from 'react';
import { ActivityIndicator, View } from 'react-native';

import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { CameraAccessPage } from '../../../components/camera/CameraAccessPage';
import { PageButton } from '../../../components/buttons/PageButton';
import { useCameraAccess } from '../../../hooks/useCameraAccess';
import { themedStyles } from '../../../theme/themedStyles';
import { AcceptedPage } from './AcceptedPage';
import { CameraPage } from './CameraPage';
import { ManualDialog } from './ManualDialog';
import { CAMERA_GOLD } from './cameraColors';
import { useIsbnScan } from './useIsbnScan';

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
        <CameraAccessPage
          text="La caméra est nécessaire pour scanner le code-barres ISBN du livre."
          canAsk={access === 'askable'}
          onAsk={ask}
          onCancel={cancel}
        >
          <PageButton
            icon="edit-3"
            label="Saisir l'ISBN manuellement"
            look="outline"
            onPress={type}
          />
        </CameraAccessPage>
      )}
      {isTyping && <ManualDialog accept={accept} onClose={() => setTyping(false)} />}
    </>
  );
}

const styles = themedStyles(() => ({
  waiting: { flex: 1, justifyContent: 'center', backgroundColor: '#000' },
}));
