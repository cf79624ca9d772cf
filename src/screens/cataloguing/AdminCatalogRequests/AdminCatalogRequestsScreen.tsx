import { StackActions } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { ActivityIndicator, FlatList } from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';

import type { User } from '../../../api/auth';
import { useAuth } from '../../../app/AuthProvider';
import { isAdmitted } from '../../../app/navigation/guards';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { EmptyState } from '../../../components/pages/EmptyState';
import { ScreenHeader } from '../../../components/pages/ScreenHeader';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { RefreshControl } from '../../../platform/RefreshControl';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { backToDashboard } from '../../../utils/backToDashboard';
import { RejectionSheet } from './RejectionSheet';
import { RequestCard } from './RequestCard';
import { useCatalogRequests } from './useCatalogRequests';

/** The books that members would like to see in the catalogue, for the administrators to decide. */
export function AdminCatalogRequestsScreen() {
  const { t } = useLanguage();
  const { user } = useAuth();
  const navigation = useAppNavigation();
  const { bottom } = useSafeAreaInsets();
  const queue = useCatalogRequests();

  const admit = useEffectEvent((member: User | null) => {
    if (member && isAdmitted(member, 'admin')) void queue.load();
    else navigation.dispatch(StackActions.replace('MainTabs'));
  });
  useEffect(() => admit(user), [user]);

  if (queue.isLoading) {
    return (
      <SafeAreaView style={[styles.screen, styles.loading]}>
        <ActivityIndicator
          size="large"
          color={Colors.gold}
          accessibilityLabel={t('admin.common.loading')}
        />
      </SafeAreaView>
    );
  }
  return (
    <SafeAreaView edges={['top']} style={styles.screen}>
      <ScreenHeader
        title={t('admin.catalogRequests.title')}
        onBack={() => backToDashboard(navigation)}
        showBell={false}
      />
      <FlatList
        data={queue.requests}
        keyExtractor={({ uuid }) => uuid}
        renderItem={({ item }) => (
          <RequestCard
            request={item}
            isBusy={queue.isBusy(item)}
            onApprove={() => queue.askToApprove(item)}
            onReject={() => queue.openRejection(item)}
          />
        )}
        contentContainerStyle={[styles.list, { paddingBottom: Spacing.lg + bottom }]}
        ListEmptyComponent={<EmptyState icon="inbox" title={t('admin.common.empty')} />}
        refreshControl={
          <RefreshControl
            refreshing={queue.isRefreshing}
            onRefresh={queue.refresh}
            tintColor={Colors.gold}
            colors={[Colors.gold]}
          />
        }
      />
      <RejectionSheet
        request={queue.rejected}
        reason={queue.reason}
        isBusy={!!queue.rejected && queue.isBusy(queue.rejected)}
        onReason={queue.setReason}
        onClose={queue.closeRejection}
        onConfirm={queue.reject}
      />
    </SafeAreaView>
  );
}

const styles = themedStyles(() => ({
  screen: { flex: 1, backgroundColor: Colors.bg },
  loading: { alignItems: 'center', justifyContent: 'center' },
  list: { gap: Spacing.md, padding: Spacing.md },
}));
