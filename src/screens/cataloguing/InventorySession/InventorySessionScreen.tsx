import { useState } from 'react';
import { ActivityIndicator, KeyboardAvoidingView } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { Introduction } from './Introduction';
import { NewSessionSheet } from './NewSessionSheet';
import { SessionView } from './SessionView';
import { SummarySheet } from './SummarySheet';
import { useInventory } from './useInventory';
import { useScans } from './useScans';

/** Catalogues a batch of books by reading their barcodes one after another. */
export function InventorySessionScreen() {
  const navigation = useAppNavigation();
  const inventory = useInventory();
  const scans = useScans(inventory);
  const [isNewOpen, setNewOpen] = useState(false);
  const { session, summary, closeSummary } = inventory;
  const leave = () => navigation.goBack();

  if (inventory.isLoading) {
    return (
      <SafeAreaView style={[styles.screen, styles.loading]}>
        <ActivityIndicator
          size="large"
          color={Colors.gold}
          accessibilityLabel="Chargement en cours"
        />
      </SafeAreaView>
    );
  }
  return (
    <SafeAreaView edges={['top']} style={styles.screen}>
      <KeyboardAvoidingView behavior="padding" style={styles.room}>
        {session ? (
          <SessionView session={session} inventory={inventory} scans={scans} onBack={leave} />
        ) : (
          <Introduction onBack={leave} onStart={() => setNewOpen(true)} />
        )}
      </KeyboardAvoidingView>
      <NewSessionSheet
        inventory={inventory}
        isOpen={isNewOpen}
        onClose={() => setNewOpen(false)}
      />
      {summary && (
        <SummarySheet
          summary={summary}
          unknownIsbns={scans.unknownIsbns}
          onClose={closeSummary}
          onDone={() => {
            closeSummary();
            leave();
          }}
          onAddByHand={(isbn) => {
            closeSummary();
            navigation.navigate('AddBook', { mode: 'manual', isbn });
          }}
        />
      )}
    </SafeAreaView>
  );
}

const styles = themedStyles(() => ({
  screen: { flex: 1, backgroundColor: Colors.bg },
  loading: { alignItems: 'center', justifyContent: 'center' },
  room: { flex: 1 },
}));
