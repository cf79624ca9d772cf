import { useId } from 'react';
import { Text, TextInput, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { SpokenLabel } from '../../../components/inputs/SpokenLabel';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { a11yField } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { DAY } from '../../../utils/durations';
import { haptic } from '../../../utils/haptic';
import type { Relays } from './useRelays';
import { DAY_OFFSETS, dayText, HOURS } from './visitTime';

type Props = Pick<Relays, 'today' | 'visit' | 'chooseDay' | 'typeTime'>;

export function VisitPicker({ today, visit, chooseDay, typeTime }: Props) {
  const { t, lang } = useLanguage();
  const when = t('borrows.relay_avail_when');
  const labelOf = (offset: number) => {
    if (offset === 0) return t('borrows.relay_avail_today');
    if (offset === 1) return t('borrows.relay_avail_tomorrow');
    return dayText(today + offset * DAY, lang);
  };
  return (
    <View style={layout.stack}>
      <Text style={texts.medium}>{when}</Text>
      <ChipGroup
        title="Jour de retour souhaité"
        isTitleHidden
        isRow
        look="filled"
        options={DAY_OFFSETS.map((offset) => ({
          key: offset,
          label: labelOf(offset),
          accessibilityLabel: `${when} ${labelOf(offset)}`,
        }))}
        chosen={visit.offset}
        onPress={(offset) => {
          void haptic('light');
          chooseDay(offset);
        }}
        style={styles.days}
        rowStyle={styles.dayChips}
      />
      <View style={styles.time}>
        <TimeField time={visit.time} onType={typeTime} />
        <ChipGroup
          title={t('borrows.relay_avail_hour')}
          isTitleHidden
          isRow
          look="filled"
          options={HOURS.map((hour) => ({
            key: hour,
            label: hour,
            accessibilityLabel: `Heure ${hour.replace(':', ' h ')}`,
          }))}
          chosen={visit.time}
          onPress={(hour) => {
            void haptic('light');
            typeTime(hour);
          }}
          style={layout.fill}
          rowStyle={styles.hourChips}
        />
      </View>
    </View>
  );
}

function TimeField({ time, onType }: { time: string; onType: (text: string) => void }) {
  const { t } = useLanguage();
  const labelId = useId();
  const label = t('borrows.relay_avail_hour');
  return (
    <View>
      <SpokenLabel nativeID={labelId}>{label}</SpokenLabel>
      <TextInput
        {...a11yField(label, { labelledBy: labelId })}
        accessibilityHint={t('borrows.relay_avail_hour_hint')}
        value={time}
        onChangeText={onType}
        placeholder={t('borrows.relay_avail_hour_placeholder')}
        placeholderTextColor={Colors.textMuted}
        selectionColor={Colors.gold}
        keyboardType="number-pad"
        maxLength={5}
        maxFontSizeMultiplier={1.4}
        style={styles.field}
      />
      <View style={styles.icon}>
        <Icon name="clock" size={16} color={Colors.textMuted} />
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  // The chips run to the edges of the sheet: one cut in half shows that there are more.
  days: { marginHorizontal: -Spacing.md },
  dayChips: { paddingHorizontal: Spacing.md },
  time: { flexDirection: 'row', gap: Spacing.sm, marginRight: -Spacing.md },
  hourChips: { paddingRight: Spacing.md },
  // At 16 points and above, iOS browsers do not zoom into the field.
  field: {
    width: 96,
    minHeight: 44,
    paddingVertical: 0,
    paddingLeft: 34,
    paddingRight: 0,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
    color: Colors.text,
    fontFamily: Typography.sansMedium,
    fontSize: 16,
  },
  icon: { position: 'absolute', left: 13, top: 14, pointerEvents: 'none' },
}));
