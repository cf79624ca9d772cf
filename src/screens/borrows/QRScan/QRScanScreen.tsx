import { useRoute, type RouteProp } from '@react-navigation/native';

import type { MainStackParams } from '../../../app/navigation/params';
import { CodePage } from './CodePage';
import { getModeConfig } from './qrModes';
import { ScanPage } from './ScanPage';

/** Every hand-over of a book is confirmed here: one phone shows a code, the other reads it. */
export function QRScanScreen() {
  const { params = {} } = useRoute<RouteProp<MainStackParams, 'QRScan'>>();
  const name = params.mode || 'return';
  const mode = getModeConfig(name);
  return mode.generate ? (
    <CodePage name={name} mode={mode} params={params} />
  ) : (
    <ScanPage mode={mode} params={params} />
  );
}
