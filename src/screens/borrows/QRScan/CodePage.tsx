import { ActivityIndicator, ScrollView, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import type { MainStackParams } from '../../../app/navigation/params';
import { useLoad } from '../../../hooks/useLoad';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { ShownCode } from './ShownCode';
import { TopBar } from './TopBar';
import { normalizeQrData } from './normalizeQrData';
import type { GenerateMode } from './qrModes';

interface Props {
  mode: GenerateMode;
  params: NonNullable<MainStackParams['QRScan']>;
}

/** A code for the other member to scan: the one that was brought along, or a new one. */
export function CodePage({ mode, params }: Props) {
  const { qrData, instruction, bookTitle } = params;
  const request = qrData ? undefined : mode.request;
  const { data, isLoading } = useLoad<unknown>(
    async () => request?.(params) ?? { success: false },
  );
  const code = normalizeQrData(qrData || data, instruction, bookTitle);

  return (
    <SafeAreaView edges={['top']} style={styles.page}>
      <TopBar title={mode.label} />
      {code ? (
        <ScrollView contentContainerStyle={styles.content}>
          <ShownCode code={code} mode={mode} />
        </ScrollView>
      ) : (
        <View style={styles.empty}>
          {request && isLoading ? (
            <ActivityIndicator size="large" color={Colors.gold} />
          ) : (
            <Text role="alert" style={styles.failure}>
              Erreur lors de la génération du QR.
            </Text>
          )}
        </View>
      )}
    </SafeAreaView>
  );
}

const styles = themedStyles(() => ({
  page: { flex: 1, backgroundColor: Colors.bg },
  content: { alignItems: 'center', gap: Spacing.md, padding: Spacing.md, paddingTop: Spacing.sm },
  empty: { flex: 1, justifyContent: 'center', padding: Spacing.lg },
  failure: {
    color: Colors.danger,
    fontFamily: Typography.sansMedium,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
  },
}));
