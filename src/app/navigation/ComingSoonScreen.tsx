import { View } from 'react-native';

import { EmptyState } from '../../components/pages/EmptyState';
import { Page } from '../../components/pages/Page';
import { themedStyles } from '../../theme/themedStyles';
import { Spacing } from '../../theme/tokens';

/** Stands in for every screen that is still to come. */
export const ComingSoonScreen = () => (
  <Page title="" right={false}>
    <View style={styles.message}>
      <EmptyState
        icon="book-open"
        title="Bientôt disponible"
        subtitle="Cette page arrive dans une prochaine version."
      />
    </View>
  </Page>
);

const styles = themedStyles(() => ({
  message: { flex: 1, justifyContent: 'center', padding: Spacing.lg },
}));
