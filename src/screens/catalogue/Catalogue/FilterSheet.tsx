import { Pressable, ScrollView, Text } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Icon } from '../../../components/icons/Icon';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import type { Translate } from '../../../i18n/createTranslate';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { a11yBtn } from '../../../utils/a11y';
import type { Option } from './filterOptions';

interface Props<Value extends string> {
  title: string;
  options: Option<Value>[];
  value: string;
  visible: boolean;
  onSelect: (value: Value) => void;
  onClose: () => void;
  t: Translate;
}

/** The choices of one filter. */
export function FilterSheet<Value extends string>({
  title,
  options,
  value,
  visible,
  onSelect,
  onClose,
  t,
}: Props<Value>) {
  const { bottom } = useSafeAreaInsets();
  return (
    <BottomSheet
      visible={visible}
      title={title}
      maxHeight="70%"
      dimColor="rgba(0,0,0,0.45)"
      closeLabel={t('catalogue.close_list')}
      onClose={onClose}
    >
      <ScrollView
        bounces={false}
        style={styles.list}
        contentContainerStyle={{ paddingBottom: Spacing.sm + bottom }}
      >
        {options.map((option) => {
          const isSelected = option.value === value;
          const color = isSelected ? Colors.gold : Colors.textMuted;
          return (
            <Pressable
              key={option.value}
              {...a11yBtn(isSelected ? `${option.label} — sélectionné` : option.label)}
              onPress={() => {
                onSelect(option.value);
                onClose();
              }}
              style={({ pressed }) => [
                styles.option,
                isSelected && styles.selected,
                pressed && styles.pressed,
              ]}
            >
              {option.icon && <Icon name={option.icon} size={14} color={color} />}
              <Text numberOfLines={1} style={[styles.label, isSelected && styles.selectedLabel]}>
                {option.label}
              </Text>
              {isSelected && <Icon name="check" size={16} color={Colors.gold} />}
            </Pressable>
          );
        })}
      </ScrollView>
    </BottomSheet>
  );
}

const styles = themedStyles(() => ({
  list: { maxHeight: 460 },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 48,
    paddingHorizontal: Spacing.md,
  },
  selected: { backgroundColor: Colors.goldBg },
  pressed: { opacity: 0.7 },
  label: { flex: 1, color: Colors.text, fontFamily: Typography.sans, fontSize: 15 },
  selectedLabel: { color: Colors.gold, fontFamily: Typography.sansBold },
}));
