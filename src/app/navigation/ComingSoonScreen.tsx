import { useRoute } from '@react-navigation/native';
import { View } from 'react-native';

import { OutlineButton } from '../../components/buttons/OutlineButton';
import { EmptyState } from '../../components/pages/EmptyState';
import { Page } from '../../components/pages/Page';
import { themedStyles } from '../../theme/themedStyles';
import { Spacing } from '../../theme/tokens';
import { useAuth } from '../AuthProvider';

/** Stands in for every screen that is still to come; the member space already lets one leave. */
export function ComingSoonScreen() {
  const { name } = useRoute();
  const { logout, isLeaving } = useAuth();
  return (
    <Page title="" right={false}>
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
    </Page>
  );
}

const styles = themedStyles(() => ({
  message: { flex: 1, justifyContent: 'center', padding: Spacing.lg, paddingBottom: 120 },
}));
