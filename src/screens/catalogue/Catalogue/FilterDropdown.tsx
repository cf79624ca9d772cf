import { useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { OneLineText } from '../../../platform/views/OneLineText';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import type { Option } from './filterOptions';

interface Props<Value extends string> {
  label: string;
  valueLabel: string;
  options: Option<Value>[];
  value: Value;
  onSelect: (value: Value) => void;
}

export function FilterDropdown<Value extends string>({
  label,
  valueLabel,
  options,
  value,
  onSelect,
}: Props<Value>) {
  const { t } = useLanguage();
  const [isOpen, setOpen] = useState(false);
  const spoken = `${t('catalogue.filter_a11y')} ${label}. ${t('catalogue.selected_label')} : ${valueLabel}.`;
  return (
    <>
      <Touch label={spoken} onPress={() => setOpen(true)} style={styles.button}>
        <Text numberOfLines={1} style={[texts.fine, styles.label]}>
          {label}:
        </Text>
        <View style={styles.choice}>
          <OneLineText style={[texts.fine, texts.accent, layout.shrink]}>{valueLabel}</OneLineText>
          <Icon name="chevron-down" size={14} color={Colors.gold} />
        </View>
      </Touch>
      <FilterSheet
        title={label}
        options={options}
        value={value}
        visible={isOpen}
        onSelect={onSelect}
        onClose={() => setOpen(false)}
      />
    </>
  );
}

interface SheetProps<Value extends string> {
  title: string;
  options: Option<Value>[];
  value: string;
  visible: boolean;
  onSelect: (value: Value) => void;
  onClose: () => void;
}

export function FilterSheet<Value extends string>({
  title,
  options,
  value,
  visible,
  onSelect,
  onClose,
}: SheetProps<Value>) {
  const { t } = useLanguage();
  const { bottom } = useSafeAreaInsets();
  return (
    <BottomSheet
      holdsList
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
        contentContainerStyle={[styles.options, { paddingBottom: Spacing.sm + bottom }]}
      >
        {options.map((option) => {
          const isChosen = option.value === value;
          return (
            <ChoiceRow
              key={option.value}
              title={option.label}
              titleLines={1}
              icon={option.icon}
              isChosen={isChosen}
              mark="check"
              look="plain"
              role="button"
              accessibilityLabel={isChosen ? `${option.label} — sélectionné` : option.label}
              onPress={() => {
                onSelect(option.value);
                onClose();
              }}
            />
          );
        })}
      </ScrollView>
    </BottomSheet>
  );
}

const styles = themedStyles(() => ({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    flexWrap: 'wrap',
    alignContent: 'center',
    flexGrow: 1,
    flexShrink: 1,
    columnGap: Spacing.xs,
    minHeight: 44,
    paddingHorizontal: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCardDeep,
  },
  label: { flexShrink: 0 },
  choice: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, maxWidth: '100%' },
  list: { maxHeight: 460 },
  options: { paddingHorizontal: Spacing.sm },
}));
