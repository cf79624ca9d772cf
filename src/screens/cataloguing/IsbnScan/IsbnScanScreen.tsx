import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { Text, View } from 'react-native';

import type { MainStackParams } from '../../../app/navigation/params';
import { Button } from '../../../components/buttons/Button';
import { CameraAccessPage } from '../../../components/camera/CameraAccessPage';
import { Icon } from '../../../components/icons/Icon';
import { useCameraAccess } from '../../../hooks/useCameraAccess';
import { useClosePage, useClosePageIn } from '../../../hooks/useClosePage';
import { a11yHdr, a11yLive } from '../../../platform/a11y';
import { Spinner } from '../../../platform/views/Spinner';
import { OnDark } from '../../../theme/onDark';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { BarcodePage } from './BarcodePage';
import { isbnCharacters, looksLikeIsbn } from './looksLikeIsbn';
import { TypedIsbnDialog } from './TypedIsbnDialog';

export function IsbnScanScreen() {
  const navigation = useNavigation();
  const { access, ask } = useCameraAccess();
  const { isAccepted, accept, onCode } = useIsbnHandOver();
  const [isTyping, setTyping] = useState(false);

  const cancel = () => navigation.goBack();
  const type = () => setTyping(true);

  if (isAccepted) return <AcceptedPage />;
  if (access === 'unknown') {
    return (
      <View style={styles.waiting}>
        <Spinner size="large" color={OnDark.gold} />
      </View>
    );
  }
  return (
    <>
      {access === 'granted' ? (
        <BarcodePage onCode={onCode} onType={type} onCancel={cancel} />
      ) : (
        <CameraAccessPage
          text="La caméra est nécessaire pour scanner le code-barres ISBN du livre."
          canAsk={access === 'askable'}
          onAsk={ask}
          onCancel={cancel}
        >
          <Button look="outline" icon="edit-3" label="Saisir l'ISBN manuellement" onPress={type} />
        </CameraAccessPage>
      )}
      <TypedIsbnDialog visible={isTyping} accept={accept} onClose={() => setTyping(false)} />
    </>
  );
}

const TIME_TO_READ_MS = 800;
const WITHOUT_OPENER_MS = 100;

/** Hands one ISBN to the screen that asked for it, and closes the scanner. */
function useIsbnHandOver() {
  const { params } = useRoute<RouteProp<MainStackParams, 'IsbnScan'>>();
  const onScanned = params?.onScanned;
  const hasOpener = typeof onScanned === 'function';
  const [isAccepted, setAccepted] = useState(false);
  // The camera reads the same code again before React has drawn the new state: a ref knows at once.
  const accepted = useRef(false);

  useEffect(() => {
    if (hasOpener) return;
    console.warn('[IsbnScanScreen] Aucun callback onScanned fourni — retour automatique.');
  }, [hasOpener]);
  const delay = isAccepted ? TIME_TO_READ_MS : null;
  useClosePageIn(hasOpener ? delay : WITHOUT_OPENER_MS, useClosePage());

  const accept = (text: string): boolean => {
    if (!looksLikeIsbn(text)) {
      void haptic('warning');
      return false;
    }
    accepted.current = true;
    setAccepted(true);
    void haptic('success');
    if (hasOpener) onScanned(isbnCharacters(text));
    return true;
  };
  return {
    isAccepted,
    accept,
    onCode: (text: string) => {
      if (!accepted.current && text.trim()) accept(text);
    },
  };
}

const AcceptedPage = () => (
  <View {...a11yLive('assertive')} accessible={false} style={styles.accepted}>
    <Icon name="check-circle" size={88} color={Colors.success} />
    <Text {...a11yHdr()} style={texts.pageTitle}>
      ISBN scanné !
    </Text>
    <Text style={texts.muted}>Recherche en cours…</Text>
  </View>
);

const styles = themedStyles(() => ({
  waiting: { flex: 1, justifyContent: 'center', backgroundColor: '#000' },
  accepted: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.md,
    padding: Spacing.lg,
    backgroundColor: Colors.bg,
  },
}));
