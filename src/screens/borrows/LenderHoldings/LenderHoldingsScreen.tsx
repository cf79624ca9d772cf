import { ActivityIndicator, ScrollView, Text, View } from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';

import { borrows } from '../../../api/borrows';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { EmptyState } from '../../../components/pages/EmptyState';
import { ScreenHeader } from '../../../components/pages/ScreenHeader';
import { a11yHdr } from '../../../utils/a11y';
import { RefreshControl } from '../../../platform/RefreshControl';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { HoldingCard } from './HoldingCard';
import { groupHoldings, type Holding } from './groupHoldings';
import { useRowsAtFocus } from '../shared/useRowsAtFocus';

const askForHoldings = () =>
  borrows
    .holdings()
    .catch(() => ({ success: false, message: 'Erreur réseau. Vérifiez votre connexion.' }));

/** The member's own books that others have on loan. No page leads here yet. */
export function LenderHoldingsScreen() {
  const navigation = useAppNavigation();
  const { bottom } = useSafeAreaInsets();
  const { rows, failure, isLoading, isRefreshing, refresh } = useRowsAtFocus(
    askForHoldings,
    'Impossible de charger vos emprunts en cours.',
  );
  const { late, current, undated } = groupHoldings(rows);

  if (isLoading) {
    return (
      <View style={[styles.screen, styles.waiting]}>
        <ActivityIndicator size="large" color={Colors.gold} />
      </View>
    );
  }
  const leave = () =>
    navigation.canGoBack() ? navigation.goBack() : navigation.navigate('Borrows');
  return (
    <SafeAreaView edges={['top']} style={styles.screen}>
      <ScreenHeader title="Mes livres empruntés" onBack={leave} showBell={false} />
      <ScrollView
        contentContainerStyle={[styles.page, { paddingBottom: Spacing.lg + bottom }]}
        refreshControl={
          <RefreshControl
            refreshing={isRefreshing}
            onRefresh={refresh}
            tintColor={Colors.gold}
            colors={[Colors.gold]}
          />
        }
      >
        {failure ? (
          <EmptyState
            icon="cloud-off"
            title="Erreur de chargement"
            subtitle={failure}
            action={refresh}
            actionLabel="Réessayer"
          />
        ) : rows.length === 0 ? (
          <EmptyState
            icon="book-open"
            title="Aucun emprunt en cours"
            subtitle="Lorsqu'un de vos livres sera emprunté, vous le verrez ici pour suivre son retour."
          />
        ) : (
          <>
            <Group title="En retard" color={Colors.danger} holdings={late} />
            <Group title="Emprunts en cours" holdings={current} />
            <Group title="À remettre bientôt" holdings={undated} />
          </>
        )}
      </ScrollView>
    </SafeAreaView>
  );
}

interface GroupProps {
  title: string;
  color?: string;
  holdings: Holding[];
}

function Group({ title, color = Colors.text, holdings }: GroupProps) {
  if (holdings.length === 0) return null;
  return (
    <View style={styles.group}>
      <Text {...a11yHdr(2)} style={[styles.title, { color }]}>
        {`${title} (${holdings.length})`}
      </Text>
      {holdings.map((holding) => (
        <HoldingCard key={holding.loan.uuid} holding={holding} />
      ))}
    </View>
  );
}

const styles = themedStyles(() => ({
  screen: { flex: 1, backgroundColor: Colors.bg },
  waiting: { justifyContent: 'center' },
  page: { flexGrow: 1, gap: Spacing.lg, padding: Spacing.md, paddingTop: Spacing.sm },
  group: { gap: 12 },
  title: { fontFamily: Typography.serif, fontSize: 18 },
}));
