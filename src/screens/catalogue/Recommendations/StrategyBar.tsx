import { useState } from 'react';
import { ScrollView, Text, View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { a11yHdr } from '../../../platform/a11y';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { toneColors } from '../../../theme/tones';
import { haptic } from '../../../utils/haptic';
import {
  resolveStrategyBadge,
  STRATEGY_FILTERS,
  type StrategyFilter,
} from '../../../utils/recommendationStrategies';
import { SORT_OPTIONS, type RecommendationSort } from './arrangement';

interface Props {
  filter: StrategyFilter;
  onFilter: (filter: StrategyFilter) => void;
  sort: RecommendationSort;
  onSort: (sort: RecommendationSort) => void;
  onExplain: () => void;
}

export function StrategyBar({ filter, onFilter, sort, onSort, onExplain }: Props) {
  const [isSorting, setSorting] = useState(false);
  const order = SORT_OPTIONS.find(({ key }) => key === sort)?.label ?? 'Pertinence';
  return (
    <View style={styles.bar}>
      {/* A heading around the controls would hide them from screen readers on phones: it lies beneath. */}
      <View {...a11yHdr(2)} accessibilityLabel="Filtrer par stratégie" style={styles.heading} />
      <ScrollView horizontal showsHorizontalScrollIndicator={false} style={layout.fill}>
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
        label={`Trier par : ${order}`}
        hint="Ouvre la liste des options de tri"
        onPress={() => setSorting(true)}
      />
      <BarButton
        icon="help-circle"
        label="Que signifient ces filtres ?"
        hint="Ouvre une fenêtre expliquant comment fonctionnent les recommandations"
        onPress={onExplain}
      />
      <SortSheet
        visible={isSorting}
        sort={sort}
        onSort={onSort}
        onClose={() => setSorting(false)}
      />
    </View>
  );
}

interface StrategyChipProps {
  strategy: string;
  label: string;
  icon: string;
  isSelected: boolean;
  onPress: () => void;
}

function StrategyChip({ strategy, label, icon, isSelected, onPress }: StrategyChipProps) {
  const { text, background, frame } = toneColors(resolveStrategyBadge(strategy).colorKey);
  const color = isSelected ? Colors.textInverse : text;
  const fill = isSelected
    ? { backgroundColor: text, borderColor: text }
    : { backgroundColor: background, borderColor: frame };
  return (
    <Touch
      label={`Filtrer par : ${label}`}
      role="tab"
      isChosen={isSelected}
      onPress={onPress}
      style={styles.button}
    >
      <View style={[styles.chip, fill]}>
        <Icon name={icon} size={13} color={color} />
        <Text style={[styles.label, { color }]}>{label}</Text>
      </View>
    </Touch>
  );
}

interface BarButtonProps {
  icon: string;
  label: string;
  hint: string;
  onPress: () => void;
}

function BarButton({ icon, label, hint, onPress }: BarButtonProps) {
  return (
    <Touch
      label={label}
      hint={hint}
      onPress={() => {
        void haptic('light');
        onPress();
      }}
      style={layout.tap}
    >
      <Icon name={icon} size={20} color={Colors.gold} />
    </Touch>
  );
}

interface SortSheetProps {
  visible: boolean;
  sort: RecommendationSort;
  onSort: (sort: RecommendationSort) => void;
  onClose: () => void;
}

function SortSheet({ visible, sort, onSort, onClose }: SortSheetProps) {
  return (
    <BottomSheet
      visible={visible}
      title="Trier par"
      maxHeight="100%"
      dimColor="rgba(0,0,0,0.5)"
      closeLabel="Fermer"
      onClose={onClose}
      bodyStyle={styles.sorts}
    >
      {SORT_OPTIONS.map(({ key, label, icon }) => (
        <ChoiceRow
          key={key}
          title={label}
          icon={icon}
          isChosen={key === sort}
          look="plain"
          role="button"
          accessibilityLabel={`Trier par ${label}`}
          onPress={() => {
            void haptic('light');
            onSort(key);
            onClose();
          }}
        />
      ))}
    </BottomSheet>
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
  chips: {
    flexDirection: 'row',
    gap: Spacing.sm,
    paddingLeft: Spacing.md,
    paddingRight: Spacing.sm,
  },
  button: { minHeight: 44, justifyContent: 'center' },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 34,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: Radius.full,
  },
  label: { fontFamily: Typography.sansMedium, fontSize: 13 },
  sorts: { gap: Spacing.xs, paddingTop: 0 },
}));
