import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { ScrollView, Text } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { Page } from '../../../components/pages/Page';
import { isAwaited, RecordNotice } from '../../../components/pages/RecordNotice';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { a11yHdr } from '../../../platform/a11y';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { InventorySummary } from './InventorySummary';
import { NewInventorySheet } from './NewInventorySheet';
import { SessionView } from './SessionView';
import { useInventory, type Summary } from './useInventory';
import { useScans } from './useScans';

/** Catalogues a batch of books by reading their barcodes one after another. */
export function InventorySessionScreen() {
  const { t } = useLanguage();
  const navigation = useNavigation();
  const [isStarting, setStarting] = useState(false);
  const [summary, setSummary] = useState<Summary | null>(null);
  const inventory = useInventory(setSummary);
  const scans = useScans(inventory);
  const { session, record, isBusy } = inventory;
  const addByHand = (isbn: string) => {
    // On the way back, the summary offers only the books that are still to be added.
    if (summary)
      setSummary({ ...summary, items: summary.items.filter((one) => one.isbn !== isbn) });
    navigation.navigate('AddBook', { mode: 'manual', isbn });
  };
  // Closes the sheet also for a session started on another phone, or by a request whose answer was lost.
  if (session && isStarting) setStarting(false);
  return (
    // An open session has a header of its own.
    <Page title={session ? undefined : t('admin.inventory.title')} right={false}>
      {session ? (
        <SessionView
          session={session}
          isBusy={isBusy}
          scans={scans}
          onFinalize={inventory.finalize}
          onAbandon={inventory.askToAbandon}
        />
      ) : isAwaited(record) ? (
        <RecordNotice record={record} />
      ) : (
        <Introduction onStart={() => setStarting(true)} />
      )}
      <NewInventorySheet
        visible={isStarting}
        onClose={() => setStarting(false)}
        onStarted={inventory.reload}
      />
      <InventorySummary
        summary={summary}
        onClose={() => setSummary(null)}
        onDone={() => {
          setSummary(null);
          navigation.goBack();
        }}
        onAddByHand={addByHand}
      />
    </Page>
  );
}

const STEPS = [
  '1. Démarrez une session (optionnel : dépôt cible)',
  '2. Scannez chaque code-barres',
  "3. L'œuvre et l'exemplaire sont créés automatiquement",
  "4. Si l'ISBN est inconnu, saisie manuelle requise",
  '5. Finalisez pour obtenir un récapitulatif',
];

function Introduction({ onStart }: { onStart: () => void }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <ScrollView contentContainerStyle={[styles.page, { paddingBottom: Spacing.lg + bottom }]}>
      <Card style={styles.card}>
        <Icon name="package" size={40} color={Colors.gold} style={styles.icon} />
        <Text {...a11yHdr(2)} style={[texts.heading, texts.centred]}>
          Aucune session active
        </Text>
        <Text style={[texts.muted, texts.centred]}>
          Démarrez une session pour scanner rapidement un lot de livres. Idéal pour inventorier un
          dépôt ou cataloguer une bibliothèque existante.
        </Text>
        <Button label="Démarrer une session" onPress={onStart} />
      </Card>
      <Card style={styles.card}>
        <Text {...a11yHdr(2)} style={texts.heading}>
          Comment ça marche ?
        </Text>
        {STEPS.map((step) => (
          <Text key={step} style={texts.muted}>
            {step}
          </Text>
        ))}
      </Card>
    </ScrollView>
  );
}

const styles = themedStyles(() => ({
  page: { gap: Spacing.md, padding: Spacing.md, paddingTop: Spacing.sm },
  card: { gap: 12 },
  icon: { alignSelf: 'center' },
}));
