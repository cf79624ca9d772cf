import { Text, TextInput, View } from 'react-native';

import { a11yField } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { ChipRow } from './ChipRow';
import type { Relays } from './useRelays';
import { DAY_OFFSETS, dayText, daysAfter, HOURS } from './visitTime';

type Props = Pick<Relays, 'visit' | 'chooseDay' | 'typeTime'>;

/** When the member would bring the book. */
export function VisitPicker(props: Props) {
  const { t } = useLanguage();
  return (
    <View style={styles.block}>
      <Text style={styles.label}>{t('borrows.relay_avail_when')}</Text>
      <Days {...props} />
      <View style={styles.time}>
        <TimeField {...props} />
        <Hours {...props} />
      </View>
    </View>
  );
}

function Days({ visit, chooseDay }: Props) {
  const { t } = useLanguage();
  const labelOf = (offset: number) => {
    if (offset === 0) return t('borrows.relay_avail_today');
    if (offset === 1) return t('borrows.relay_avail_tomorrow');
    return dayText(daysAfter(visit.today, offset));
  };
  return (
    <ChipRow
      accessibilityLabel="Jour de retour souhaité"
      chips={DAY_OFFSETS.map((offset) => ({
        label: labelOf(offset),
        accessibilityLabel: `${t('borrows.relay_avail_when')} ${labelOf(offset)}`,
        isChosen: offset === visit.offset,
        onPress: () => chooseDay(offset),
      }))}
      style={styles.days}
      contentStyle={styles.dayChips}
    />
  );
}

function TimeField({ visit, typeTime }: Props) {
  const { t } = useLanguage();
  return (
    <View>
      <TextInput
        {...a11yField(t('borrows.relay_avail_hour'))}
        accessibilityHint={t('borrows.relay_avail_hour_hint')}
        value={visit.time}
        onChangeText={typeTime}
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

const Hours = ({ visit, typeTime }: Props) => (
  <ChipRow
    chips={HOURS.map((hour) => ({
      label: hour,
      accessibilityLabel: `Heure ${hour.replace(':', ' h ')}`,
      isChosen: hour === visit.time,
      onPress: () => typeTime(hour),
    }))}
    style={styles.hours}
    contentStyle={styles.hourChips}
  />
);

const styles = themedStyles(() => ({
  block: { gap: Spacing.sm },
  label: { color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 14 },
  // To the edges of the sheet: a chip cut in half says that there are more.
  days: { marginHorizontal: -Spacing.md },
  dayChips: { paddingHorizontal: Spacing.md },
  time: { flexDirection: 'row', gap: Spacing.sm, marginRight: -Spacing.md },
  hours: { flex: 1 },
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
