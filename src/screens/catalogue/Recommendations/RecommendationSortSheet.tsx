import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { SORT_OPTIONS, type RecommendationSort } from './arrangement';

interface Props {
  visible: boolean;
  sort: RecommendationSort;
  onSort: (sort: RecommendationSort) => void;
  onClose: () => void;
}

export function RecommendationSortSheet({ visible, sort, onSort, onClose }: Props) {
  const { bottom } = useSafeAreaInsets();
  return (
    <BottomSheet
      visible={visible}
      title="Trier par"
      maxHeight="100%"
      dimColor="rgba(0,0,0,0.5)"
      closeLabel="Fermer"
      onClose={onClose}
    >
      <ScrollView contentContainerStyle={[styles.list, { paddingBottom: Spacing.md + bottom }]}>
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
      </ScrollView>
    </BottomSheet>
  );
}

const styles = themedStyles(() => ({
  list: { gap: Spacing.xs, paddingHorizontal: Spacing.md },
}));
