import { ScrollView, Text } from 'react-native';

import type { MainStackParams } from '../../../app/navigation/params';
import { Page } from '../../../components/pages/Page';
import { PageNotice } from '../../../components/pages/PageNotice';
import { useRecord } from '../../../hooks/useRecord';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { normalizeQrData } from './normalizeQrData';
import type { GenerateMode } from './qrModes';
import { QRScanBar } from './QRScanBar';
import { ShownCode } from './ShownCode';

interface Props {
  name: string;
  mode: GenerateMode;
  params: NonNullable<MainStackParams['QRScan']>;
}

export function CodePage({ name, mode, params }: Props) {
  const { qrData, instruction, bookTitle, borrowUuid, batchUuid } = params;
  const { request = async () => ({ success: false }) } = mode;
  const { data, isLoading } = useRecord<unknown>(
    ['handoverCode', name, borrowUuid, batchUuid],
    () => request(params),
    {
      enabled: !qrData && !!mode.request && !!(borrowUuid || batchUuid),
      onlyNew: true,
    },
  );
  const code = normalizeQrData(qrData || data, instruction, bookTitle);
  return (
    <Page edges={['top', 'bottom']}>
      <QRScanBar title={mode.label} />
      {code ? (
        <ScrollView contentContainerStyle={styles.content}>
          <ShownCode code={code} mode={mode} borrowUuid={borrowUuid} />
        </ScrollView>
      ) : isLoading ? (
        <PageNotice isWaiting />
      ) : (
        <PageNotice>
          <Text role="alert" style={[texts.body, styles.failure]}>
            Erreur lors de la génération du QR.
          </Text>
        </PageNotice>
      )}
    </Page>
  );
}

const styles = themedStyles(() => ({
  content: { alignItems: 'center', gap: Spacing.md, padding: Spacing.md, paddingTop: Spacing.sm },
  failure: { color: Colors.danger, textAlign: 'center' },
}));
