import { ActivityIndicator, View } from 'react-native';

import { CameraAccessPage } from '../../../components/camera/CameraAccessPage';
import { FormScreen } from '../../../components/pages/FormScreen';
import { GoldNote } from '../../../components/notices/GoldNote';
import { useCameraAccess } from '../../../hooks/useCameraAccess';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { CodeCamera } from './CodeCamera';
import { ScanResult } from './ScanResult';
import { TopBar } from './TopBar';
import { TypedCode } from './TypedCode';
import type { ScanMode } from './qrModes';
import { useCodeScan } from './useCodeScan';
import { useLeave } from './useLeave';

interface Props {
  mode: ScanMode;
  /** What to do, from the screen before. */
  instruction?: string;
}

/** Reads the code that the other member shows, which confirms the hand-over. */
export function ScanPage({ mode, instruction }: Props) {
  const leave = useLeave();
  const { access, ask } = useCameraAccess();
  const scan = useCodeScan(mode.validate);
  const text = mode.instruction || instruction;

  if (access === 'unknown') {
    return (
      <View style={styles.waiting}>
        <ActivityIndicator size="large" color={Colors.gold} />
      </View>
    );
  }
  if (access !== 'granted') {
    return (
      <CameraAccessPage
        text="La caméra est nécessaire pour scanner les QR codes."
        canAsk={access === 'askable'}
        onAsk={ask}
        onCancel={leave}
      />
    );
  }
  if (scan.outcome) return <ScanResult outcome={scan.outcome} onRetry={scan.scanAgain} />;
  return (
    <FormScreen>
      <TopBar title={mode.label} />
      {text ? <GoldNote text={text} /> : null}
      {mode.parcel && <TypedCode isValidating={scan.isValidating} onSubmit={scan.submit} />}
      <CodeCamera
        isSmall={mode.parcel}
        isValidating={scan.isValidating}
        isStuck={scan.isStuck}
        onCode={scan.handleScan}
        onScanAgain={scan.scanAgain}
      />
    </FormScreen>
  );
}

const styles = themedStyles(() => ({
  waiting: { flex: 1, justifyContent: 'center', backgroundColor: Colors.bg },
}));
