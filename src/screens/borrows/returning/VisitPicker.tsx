import { useRef } from 'react';
import { ScrollView, Text, TextInput, View } from 'react-native';

import { a11yField } from '../../../feedback/a11y';
import { Icon } from '../../../feedback/Icon';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { PickChip } from './PickChip';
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
      <View style={styles.hours}>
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
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      accessibilityLabel="Jour de retour souhaité"
      style={styles.row}
      contentContainerStyle={styles.chips}
    >
      {DAY_OFFSETS.map((offset) => (
        <PickChip
          key={offset}
          label={labelOf(offset)}
          accessibilityLabel={`${t('borrows.relay_avail_when')} ${labelOf(offset)}`}
          isChosen={offset === visit.offset}
          onPress={() => {
            void haptic('light');
            chooseDay(offset);
          }}
        />
      ))}
    </ScrollView>
  );
}

function TimeField({ visit, typeTime }: Props) {
  const { t } = useLanguage();
  return (
    <View style={styles.field}>
      <Icon name="clock" size={16} color={Colors.textMuted} />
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
        style={styles.time}
      />
    </View>
  );
}

function Hours({ visit, typeTime }: Props) {
  const row = useRef<ScrollView>(null);
  const showChosen = () => {
    const halfHours = visit.at.getHours() * 2 + Math.floor(visit.at.getMinutes() / 30);
    row.current?.scrollTo({ x: (halfHours - 12) * HOUR_STEP, animated: false });
  };
  return (
    <ScrollView
      ref={row}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      onContentSizeChange={showChosen}
      style={styles.hourRow}
      contentContainerStyle={[styles.chips, styles.firstAtEdge]}
    >
      {HOURS.map((hour) => (
        <PickChip
          key={hour}
          label={hour}
          accessibilityLabel={`Heure ${hour.replace(':', ' h ')}`}
          isChosen={hour === visit.time}
          onPress={() => {
            void haptic('light');
            typeTime(hour);
          }}
          style={styles.hour}
        />
      ))}
    </ScrollView>
  );
}

const HOUR_WIDTH = 64;
const HOUR_STEP = HOUR_WIDTH + Spacing.sm;

const styles = themedStyles(() => ({
  block: { gap: Spacing.sm },
  label: { color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 14 },
  // To both edges of the sheet: a chip cut in half says that there are more.
  row: { marginHorizontal: -Spacing.md },
  chips: { gap: Spacing.sm, paddingHorizontal: Spacing.md },
  hours: { flexDirection: 'row', marginRight: -Spacing.md },
  hourRow: { marginLeft: Spacing.sm },
  firstAtEdge: { paddingLeft: 0 },
  hour: { width: HOUR_WIDTH, paddingHorizontal: 0 },
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    width: 96,
    minHeight: 44,
    paddingLeft: 12,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  // At 16 points and above, iOS browsers do not zoom into the field.
  time: {
    flex: 1,
    minWidth: 0,
    minHeight: 42,
    paddingVertical: 0,
    borderRadius: Radius.sm,
    color: Colors.text,
    fontFamily: Typography.sansMedium,
    fontSize: 16,
  },
}));
