import { useState } from 'react';
import { Text, View } from 'react-native';

import type { MainStackParams } from '../../../app/navigation/params';
import { Button } from '../../../components/buttons/Button';
import { CameraAccessPage } from '../../../components/camera/CameraAccessPage';
import { Viewfinder } from '../../../components/camera/Viewfinder';
import { GoldNote } from '../../../components/notices/GoldNote';
import { FormScreen } from '../../../components/pages/FormScreen';
import { Page } from '../../../components/pages/Page';
import { PageNotice } from '../../../components/pages/PageNotice';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { useCameraAccess } from '../../../hooks/useCameraAccess';
import { useIsInFront } from '../../../hooks/useIsInFront';
import { a11yLive } from '../../../platform/a11y';
import { CodeScanner } from '../../../platform/views/CodeScanner';
import { Spinner } from '../../../platform/views/Spinner';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import type { ScanMode } from './qrModes';
import { QRScanBar } from './QRScanBar';
import { ScanResult } from './ScanResult';
import { TypedCode } from './TypedCode';
import { useCodeScan } from './useCodeScan';

interface Props {
  mode: ScanMode;
  params: NonNullable<MainStackParams['QRScan']>;
}

export function ScanPage({ mode, params }: Props) {
  const leave = useLeavePage();
  const { access, ask } = useCameraAccess();
  const scan = useCodeScan(mode, params.borrowUuid);
  const [isTyping, setTyping] = useState(false);
  const [typed, setTyped] = useState('');
  const text = mode.instruction || params.instruction;

  if (access === 'unknown') {
    return (
      <Page>
        <PageNotice isWaiting />
      </Page>
    );
  }
  const hasCamera = access === 'granted';
  if (!hasCamera && !isTyping) {
    return (
      <CameraAccessPage
        text="La caméra est nécessaire pour scanner les QR codes."
        canAsk={access === 'askable'}
        onAsk={ask}
        onCancel={leave}
      >
        <Button
          look="outline"
          icon="edit-3"
          label="Saisir le code reçu"
          onPress={() => setTyping(true)}
        />
      </CameraAccessPage>
    );
  }
  const { outcome } = scan;
  if (outcome) {
    const retry = () => {
      if (!outcome.isUnanswered) setTyped('');
      scan.scanAgain();
    };
    return <ScanResult outcome={outcome} onRetry={retry} />;
  }
  return (
    <FormScreen>
      <QRScanBar title={mode.label} />
      {text ? <GoldNote text={text} /> : null}
      {(mode.parcel || isTyping) && (
        <TypedCode
          text={typed}
          onType={setTyped}
          canScan={hasCamera}
          isValidating={scan.isValidating}
          onSubmit={() => scan.submit(typed)}
        />
      )}
      {hasCamera && (
        <CodeCamera
          isSmall={mode.parcel}
          isValidating={scan.isValidating}
          isStuck={scan.isStuck}
          onCode={scan.handleScan}
          onScanAgain={scan.scanAgain}
        />
      )}
    </FormScreen>
  );
}

interface CameraProps {
  isSmall: boolean;
  isValidating: boolean;
  isStuck: boolean;
  onCode: (text: string) => void;
  onScanAgain: () => void;
}

function CodeCamera({ isSmall, isValidating, isStuck, onCode, onScanAgain }: CameraProps) {
  const isInFront = useIsInFront();
  const size = isSmall ? 148 : 220;
  return (
    <>
      <View style={[styles.picture, isSmall && styles.small]}>
        {isInFront && <CodeScanner codes={['qr']} onCode={onCode} />}
        <Viewfinder
          width={size}
          height={size}
          color={Colors.gold}
          inside={
            <View
              {...a11yLive()}
              accessible={isValidating}
              style={[styles.window, isValidating && styles.validating]}
            >
              {isValidating && (
                <>
                  <Spinner size="large" color="#FFFFFF" />
                  <Text style={[texts.medium, styles.validatingText]}>Vérification…</Text>
                </>
              )}
            </View>
          }
        />
      </View>
      <View style={styles.foot}>
        <Text style={[texts.muted, texts.centred]}>Alignez le QR code dans le cadre</Text>
        {isStuck && (
          <Button
            size="card"
            look="outline"
            icon="refresh-cw"
            label="Scanner à nouveau"
            onPress={onScanAgain}
          />
        )}
      </View>
    </>
  );
}

const styles = themedStyles(() => ({
  picture: { flexGrow: 1, overflow: 'hidden', backgroundColor: '#000000' },
  small: { flexGrow: 0, height: 180 },
  // Over a dark picture the gold corners hardly show: a pale edge does.
  window: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.6)',
  },
  validating: { backgroundColor: 'rgba(0,0,0,0.7)' },
  validatingText: { color: '#FFFFFF' },
  foot: { alignItems: 'center', gap: Spacing.sm, padding: 12 },
}));
