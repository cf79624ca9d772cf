import { useState } from 'react';
import { ActivityIndicator, KeyboardAvoidingView } from 'react-native';

import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { Page } from '../../../components/pages/Page';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { InventoryIntroduction } from './InventoryIntroduction';
import { InventorySummary } from './InventorySummary';
import { NewInventorySheet } from './NewInventorySheet';
import { SessionView } from './SessionView';
import { useInventory, type Summary } from './useInventory';
import { useScans } from './useScans';

/** Catalogues a batch of books by reading their barcodes one after another. */
export function InventorySessionScreen() {
  const { t } = useLanguage();
  const navigation = useAppNavigation();
  const [isStarting, setStarting] = useState(false);
  const [summary, setSummary] = useState<Summary | null>(null);
  const inventory = useInventory(setSummary);
  const scans = useScans(inventory);
  const { session, isLoading, isBusy } = inventory;
  return (
    // An open session has a header of its own.
    <Page title={session ? undefined : t('admin.inventory.title')} right={false}>
      {isLoading ? (
        <ActivityIndicator
          size="large"
          color={Colors.gold}
          accessibilityLabel="Chargement en cours"
          style={styles.room}
        />
      ) : session ? (
        <KeyboardAvoidingView behavior="padding" style={styles.room}>
          <SessionView
            session={session}
            isBusy={isBusy}
            scans={scans}
            onFinalize={inventory.finalize}
            onAbandon={inventory.askToAbandon}
          />
        </KeyboardAvoidingView>
      ) : (
        <InventoryIntroduction onStart={() => setStarting(true)} />
      )}
      <NewInventorySheet
        visible={isStarting}
        onClose={() => setStarting(false)}
        onStarted={inventory.reload}
      />
      <InventorySummary
        summary={summary}
        unknownIsbns={scans.unknownIsbns}
        onClose={() => {
          // Whoever adds an unknown book by hand finds the others here afterwards.
          if (navigation.isFocused()) setSummary(null);
        }}
        onDone={() => {
          setSummary(null);
          navigation.goBack();
        }}
        onAddByHand={(isbn) => navigation.navigate('AddBook', { mode: 'manual', isbn })}
      />
    </Page>
  );
}

const styles = themedStyles(() => ({
  room: { flex: 1 },
}));
