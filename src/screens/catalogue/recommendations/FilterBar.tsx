import { ScrollView, View } from 'react-native';

import { a11yHdr } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { STRATEGY_FILTERS, type StrategyFilter } from '../../../utils/recommendationStrategies';
import { BarButton } from './BarButton';
import { StrategyChip } from './StrategyChip';

interface Props {
  filter: StrategyFilter;
  onFilter: (filter: StrategyFilter) => void;
  sortLabel: string;
  onOpenSort: () => void;
  onOpenExplanation: () => void;
}

export function FilterBar({ filter, onFilter, sortLabel, onOpenSort, onOpenExplanation }: Props) {
  return (
    <View style={styles.bar}>
      {/* Beneath the controls and not around them: phones would read it in their place. */}
      <View {...a11yHdr(2)} accessibilityLabel="Filtrer par stratégie" style={styles.heading} />
      <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.scroller}>
        <View accessibilityRole="tablist" style={styles.chips}>
          {STRATEGY_FILTERS.map(({ key, label, icon }) => (
            <StrategyChip
              key={key}
              strategy={key}
              label={label}
              icon={icon}
              isSelected={key === filter}
              onPress={() => onFilter(key)}
            />
          ))}
        </View>
      </ScrollView>
      <BarButton
        icon="list"
        label={`Trier par : ${sortLabel}`}
        hint="Ouvre la liste des options de tri"
        onPress={onOpenSort}
      />
      <BarButton
        icon="help-circle"
        label="Que signifient ces filtres ?"
        hint="Ouvre une fenêtre expliquant comment fonctionnent les recommandations"
        onPress={onOpenExplanation}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingRight: Spacing.sm,
    borderBottomWidth: 1,
    borderBottomColor: Colors.borderFaint,
  },
  heading: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  scroller: { flex: 1 },
  chips: { flexDirection: 'row', gap: Spacing.sm, paddingLeft: Spacing.md, paddingRight: Spacing.sm },
}));
