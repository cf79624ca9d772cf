import { useRoute } from '@react-navigation/native';
import { View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { EmptyState } from '../../components/pages/EmptyState';
import { OutlineButton } from '../../components/buttons/OutlineButton';
import { ScreenHeader } from '../../components/pages/ScreenHeader';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing } from '../../theme/tokens';
import { useAuth } from '../AuthProvider';
import { useAppNavigation } from './useAppNavigation';

/** Stands in for every screen that is still to come; the member space already lets one leave. */
export function ComingSoonScreen() {
  const navigation = useAppNavigation();
  const { name } = useRoute();
  const { logout, isLeaving } = useAuth();
  const isPushed = navigation.getState()?.type === 'stack' && navigation.canGoBack();
  return (
    <SafeAreaView style={styles.page} edges={['top']}>
      {isPushed && <ScreenHeader title="" onBack={() => navigation.goBack()} showBell={false} />}
      <View style={styles.message}>
        <EmptyState
          icon="book-open"
          title="Bientôt disponible"
          subtitle="Cette page arrive dans une prochaine version."
        />
        {name === 'Profile' && (
          <OutlineButton label="Se déconnecter" loading={isLeaving} onPress={logout} />
        )}
      </View>
    </SafeAreaView>
  );
}

const styles = themedStyles(() => ({
  page: { flex: 1, backgroundColor: Colors.bg },
  message: { flex: 1, justifyContent: 'center', padding: Spacing.lg, paddingBottom: 120 },
}));
