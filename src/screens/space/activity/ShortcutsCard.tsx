import { View } from 'react-native';

import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import type { SpaceSearchEntry } from '../Profile/SpaceSearchEntry';
import { SpaceCard } from './SpaceCard';

/** The ways to what the member uses most. */
export const ShortcutsCard = ({ shortcuts }: { shortcuts: SpaceSearchEntry[] }) => (
  <SpaceCard title="Raccourcis">
    <View style={styles.rows}>
      {shortcuts.map(({ label, icon, action }) => (
        <ChoiceRow key={label} look="plain" icon={icon} title={label} titleLines={2} onPress={action} />
      ))}
    </View>
  </SpaceCard>
);

const styles = themedStyles(() => ({
  // The icons stand under the title.
  rows: { marginHorizontal: -12, marginVertical: -Spacing.sm },
}));
