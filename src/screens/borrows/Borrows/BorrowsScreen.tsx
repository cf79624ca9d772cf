import { SafeAreaView } from 'react-native-safe-area-context';

import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { TabHeader } from './BorrowsHeader';
import { TabPage } from './TabPage';
import { TabSheets } from './TabSheets';
import { useBorrowsTab } from './useBorrowsTab';

/** "Mes livres": what the member must give back, waits for, is asked for and holds. */
export function BorrowsScreen() {
  const tab = useBorrowsTab();
  return (
    <SafeAreaView edges={['top']} style={styles.screen}>
      <TabHeader {...tab} onCloseError={tab.clearLoadError} />
      <TabPage tab={tab} />
      <TabSheets tab={tab} />
    </SafeAreaView>
  );
}

const styles = themedStyles(() => ({
  screen: { flex: 1, backgroundColor: Colors.bg },
}));
