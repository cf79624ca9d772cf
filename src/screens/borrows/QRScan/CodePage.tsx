import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { ScrollView, Text } from 'react-native';

import type { MainStackParams } from '../../../app/navigation/params';
import { Button } from '../../../components/buttons/Button';
import { Page } from '../../../components/pages/Page';
import { PageNotice } from '../../../components/pages/PageNotice';
import { useRecord } from '../../../hooks/useRecord';
import { useScanned } from '../../../hooks/useScanned';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { normalizeQrData } from './normalizeQrData';
import type { GenerateMode } from './qrModes';
import { QRScanBar } from './QRScanBar';
import { ScanResult } from './ScanResult';
import { ShownCode } from './ShownCode';

interface Props {
  name: string;
  mode: GenerateMode;
  params: NonNullable<MainStackParams['QRScan']>;
}

const FAILURE = 'Erreur lors de la génération du QR.';

export function CodePage({ name, mode, params }: Props) {
  const { qrData, instruction, bookTitle, borrowUuid, batchUuid } = params;
  const { request = async () => ({ success: false }) } = mode;
  const { data, isLoading, failure, retry } = useRecord<unknown>(
    ['handoverCode', name, borrowUuid, batchUuid],
    () => request(params),
    {
      enabled: !qrData && !!mode.request && !!(borrowUuid || batchUuid),
      onlyNew: true,
      refusal: FAILURE,
    },
  );
  const code = normalizeQrData(qrData || data, instruction, bookTitle);
  const withdrawal = useWithdrawal(mode, code ? borrowUuid : '');
  if (useScanned(code?.token ?? '', mode.scanned?.isScanned(params))) {
    const message = mode.scanned?.text;
    return <ScanResult outcome={{ kind: 'accepted', message, transferred: 0 }} />;
  }
  return (
    <Page edges={['top', 'bottom']}>
      <QRScanBar title={mode.label} />
      {withdrawal ? (
        <WithdrawnCode {...withdrawal} />
      ) : code ? (
        <ScrollView contentContainerStyle={styles.content}>
          <ShownCode code={code} mode={mode} borrowUuid={borrowUuid} />
        </ScrollView>
      ) : isLoading ? (
        <PageNotice isWaiting />
      ) : (
        <PageNotice>
          <Text role="alert" style={[texts.body, styles.failure]}>
            {failure ?? FAILURE}
          </Text>
          {failure && <Button look="outline" label="Réessayer" onPress={retry} />}
        </PageNotice>
      )}
    </Page>
  );
}

/**
 * Set once a code that was good no longer is. Of some codes the member's loans never tell that they are good: a reader
 * who passes a book on is not its lender, and a late loan may stay "overdue" until the relay has scanned the code.
 */
function useWithdrawal({ withdrawal }: GenerateMode, loan = '') {
  const { data: isWithdrawn } = useRecord(
    ['withdrawn code', loan],
    async () => ({ success: true, data: await withdrawal?.isWithdrawn(loan) }),
    { shows: ['loans'], freshFor: 0, onlyNew: true, enabled: !!withdrawal && loan !== '' },
  );
  const [wasGood, setWasGood] = useState(false);
  if (isWithdrawn === false && !wasGood) setWasGood(true);
  return wasGood && isWithdrawn ? withdrawal : undefined;
}

function WithdrawnCode({ title, text, action }: NonNullable<GenerateMode['withdrawal']>) {
  const navigation = useNavigation();
  return (
    <PageNotice icon="alert-circle" title={title} text={text}>
      <Button
        label={action}
        onPress={() => navigation.navigate('MainTabs', { screen: 'Borrows' })}
      />
    </PageNotice>
  );
}

const styles = themedStyles(() => ({
  content: { alignItems: 'center', gap: Spacing.md, padding: Spacing.md, paddingTop: Spacing.sm },
  failure: { color: Colors.danger, textAlign: 'center' },
}));
