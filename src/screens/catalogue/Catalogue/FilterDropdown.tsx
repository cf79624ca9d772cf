import { useState } from 'react';
import { Pressable, Text, type StyleProp, type ViewStyle } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import type { Translate } from '../../../i18n/createTranslate';
import { OneLineText } from '../../../platform/OneLineText';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { a11yBtn, minHitSlop } from '../../../utils/a11y';
import type { Option } from './filterOptions';
import { FilterSheet } from './FilterSheet';

interface Props<Value extends string> {
  label: string;
  valueLabel: string;
  options: Option<Value>[];
  value: Value;
  onSelect: (value: Value) => void;
  style?: StyleProp<ViewStyle>;
  t: Translate;
}

/** A filter's name and present choice; a tap opens the others. */
export function FilterDropdown<Value extends string>({
  label,
  valueLabel,
  options,
  value,
  onSelect,
  style,
  t,
}: Props<Value>) {
  const [isOpen, setOpen] = useState(false);
  const spoken = `${t('catalogue.filter_a11y')} ${label}. ${t('catalogue.selected_label')} : ${valueLabel}.`;
  return (
    <>
      <Pressable
        {...a11yBtn(spoken)}
        hitSlop={minHitSlop}
        onPress={() => setOpen(true)}
        style={({ pressed }) => [styles.button, pressed && styles.pressed, style]}
      >
        <Text numberOfLines={1} style={styles.label}>
          {label}:
        </Text>
        <OneLineText style={styles.value}>{valueLabel}</OneLineText>
        <Icon name="chevron-down" size={14} color={Colors.gold} />
      </Pressable>
      <FilterSheet
        title={label}
        options={options}
        value={value}
        visible={isOpen}
        onSelect={onSelect}
        onClose={() => setOpen(false)}
        t={t}
      />
    </>
  );
}

const styles = themedStyles(() => ({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.xs,
    minHeight: 44,
    paddingHorizontal: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCardDeep,
  },
  pressed: { opacity: 0.7 },
  label: {
    flexShrink: 0,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 12,
  },
  value: {
    flexShrink: 1,
    maxWidth: 120,
    color: Colors.gold,
    fontFamily: Typography.sansBold,
    fontSize: 12,
  },
}));
