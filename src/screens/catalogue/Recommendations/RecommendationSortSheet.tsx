import { Pressable, ScrollView, Text } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { a11yBtn, a11yChosen } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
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
        {SORT_OPTIONS.map(({ key, label, icon }) => {
          const isActive = key === sort;
          return (
            <Pressable
              key={key}
              {...a11yBtn(`Trier par ${label}`)}
              {...a11yChosen(isActive)}
              onPress={() => {
                void haptic('light');
                onSort(key);
                onClose();
              }}
              style={({ pressed }) => [
                styles.option,
                isActive && styles.active,
                pressed && styles.pressed,
              ]}
            >
              <Icon name={icon} size={16} color={isActive ? Colors.gold : Colors.textMuted} />
              <Text style={[styles.label, isActive && styles.activeLabel]}>{label}</Text>
              {isActive && <Icon name="check" size={16} color={Colors.gold} />}
            </Pressable>
          );
        })}
      </ScrollView>
    </BottomSheet>
  );
}

const styles = themedStyles(() => ({
  list: { gap: Spacing.xs, paddingHorizontal: Spacing.md },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 48,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: Radius.md,
  },
  active: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldBg },
  pressed: { opacity: 0.7 },
  label: { flex: 1, color: Colors.text, fontFamily: Typography.sans, fontSize: 15 },
  activeLabel: { color: Colors.gold, fontFamily: Typography.sansBold },
}));
