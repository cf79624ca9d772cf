import { useState } from 'react';
import { ActivityIndicator, FlatList } from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';

import { isSet } from '../../../api/auth';
import { borrows, type Borrow } from '../../../api/borrows';
import { useAuth } from '../../../app/AuthProvider';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { EmptyState } from '../../../components/pages/EmptyState';
import { ScreenHeader } from '../../../components/pages/ScreenHeader';
import { RefreshControl } from '../../../platform/RefreshControl';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { UnavailableSheet } from '../shared/UnavailableSheet';
import { PickupRequestCard } from './PickupRequestCard';
import { usePickupCode } from './usePickupCode';
import { requestFacts } from '../shared/requestFacts';
import { useRowsAtFocus } from '../shared/useRowsAtFocus';

/** The same requests are found at a second place, with less about those who ask. */
async function askForRequests() {
  const answer = await borrows.incoming().catch(() => null);
  return answer?.success ? answer : borrows.requests();
}

/** The members who would like to come for a book that this one keeps. */
export function PickupRequestsScreen() {
  const navigation = useAppNavigation();
  const { bottom } = useSafeAreaInsets();
  const { user } = useAuth();
  const isRelay = isSet(user?.is_relay_member);
  const { rows, failure, isLoading, isRefreshing, load, refresh } = useRowsAtFocus(
    askForRequests,
    'Impossible de charger les demandes.',
  );
  const { codeUuid, askForCode } = usePickupCode(isRelay);
  const [postponed, setPostponed] = useState<Borrow | null>(null);

  const leave = () =>
    navigation.canGoBack() ? navigation.goBack() : navigation.navigate('MainTabs');
  return (
    <SafeAreaView edges={['top']} style={styles.screen}>
      <ScreenHeader title="Demandes de récupération" onBack={leave} showBell={false} />
      {isLoading ? (
        <ActivityIndicator size="large" color={Colors.gold} style={styles.waiting} />
      ) : (
        <FlatList
          data={rows}
          keyExtractor={({ uuid }) => uuid}
          renderItem={({ item }) => (
            <PickupRequestCard
              request={item}
              isRelay={isRelay}
              isBusy={item.uuid === codeUuid}
              onHandOver={() => askForCode(item)}
              onPostpone={() => setPostponed(item)}
            />
          )}
          contentContainerStyle={[styles.list, { paddingBottom: Spacing.lg + bottom }]}
          ListEmptyComponent={
            failure ? (
              <EmptyState
                icon="cloud-off"
                title="Erreur de chargement"
                subtitle={failure}
                action={refresh}
                actionLabel="Réessayer"
              />
            ) : (
              <EmptyState
                icon="inbox"
                title="Aucune demande en attente"
                subtitle="Lorsqu'un membre demandera à récupérer un de vos livres, la demande apparaîtra ici avec un bouton pour générer le QR de remise."
              />
            )
          }
          refreshControl={
            <RefreshControl
              refreshing={isRefreshing}
              onRefresh={refresh}
              tintColor={Colors.gold}
              colors={[Colors.gold]}
            />
          }
        />
      )}
      <UnavailableSheet
        visible={!!postponed}
        borrowUuid={postponed?.uuid}
        borrowerName={postponed ? requestFacts(postponed).name : ''}
        onClose={() => setPostponed(null)}
        onSuccess={() => void load()}
      />
    </SafeAreaView>
  );
}

const styles = themedStyles(() => ({
  screen: { flex: 1, backgroundColor: Colors.bg },
  waiting: { flex: 1 },
  list: { flexGrow: 1, gap: 12, padding: Spacing.md, paddingTop: Spacing.sm },
}));
