import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect } from 'react';

import type { MainStackParams } from '../../../app/navigation/params';
import { CodePage } from './CodePage';
import { ScanPage } from './ScanPage';
import { getModeConfig } from './qrModes';
import { loansMayChange } from '../../../utils/loansMayChange';

/** Every hand-over of a book is confirmed here: one phone shows a code, the other reads it. */
export function QRScanScreen() {
  const { params = {} } = useRoute<RouteProp<MainStackParams, 'QRScan'>>();
  useEffect(() => loansMayChange(), []);

  const name = params.mode || 'return';
  const mode = getModeConfig(name);
  if (!mode.generate) return <ScanPage mode={mode} instruction={params.instruction} />;
  const subject = [name, params.borrowUuid, params.batchUuid].join('/');
  return <CodePage key={subject} mode={mode} params={params} />;
}
