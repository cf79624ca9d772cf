import { useDeferredValue, useRef } from 'react';
import { Animated, Platform, ScrollView, Text, View, type ViewStyle } from 'react-native';

import type { ReadingHeatmapDay } from '../../../api/readingSessions';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { useToast } from '../../../feedback/useToast';
import { useReveal } from '../../../hooks/useReveal';
import { useTimed } from '../../../hooks/useTimed';
import { a11yHdr, a11yHidden } from '../../../platform/a11y';
import { gridKeys } from '../../../platform/input/gridKeys';
import { blend } from '../../../theme/palettes';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { calendarDay } from '../../../utils/dates';
import { haptic } from '../../../utils/haptic';
import { generateYearActivity, type YearActivityCell } from '../../../utils/yearActivity';
import { DaysButton } from './DaysButton';
import { dayLabel, dayStory, figuresByDay, monthLabels, shadeOf } from './readingDay';

const isBrowser = Platform.OS === 'web';
const SQUARE = 10;
const PITCH = 12;
const GUTTER = 16;
const GRID_WIDTH = 658;
const WEEKDAYS = ['L', 'M', 'M', 'J', 'V', 'S', 'D'];
const LEGEND = ['none', 'light', 'medium', 'strong'] as const;

interface Props {
  /** Undefined until known: the squares are then empty and cannot be pressed. */
  days?: ReadingHeatmapDay[];
  streakDays?: number;
  /** The days could not be loaded. */
  isMissing: boolean;
}

export function StreakHeatmap({ days, streakDays = 0, isMissing }: Props) {
  const { progress } = useReveal(true, 400, 80);
  const today = useTimed(calendarDay);
  const figures = figuresByDay(days ?? []);
  const { weeks, total } = generateYearActivity(today, streakDays, figures);
  const { pages, booksRead, activeDays } = total;

  return (
    <Animated.View
      accessibilityRole="summary"
      accessibilityLabel={
        days
          ? `Votre année de lecture : ${counted(pages, 'page')} sur ${counted(activeDays, 'jour')}, environ ${counted(booksRead, 'livre')}.`
          : 'Votre année de lecture'
      }
      style={{ opacity: progress }}
    >
      <Card style={styles.card}>
        <View style={styles.head}>
          <View style={styles.titles}>
            <Text {...a11yHdr(3)} style={texts.strong}>
              Votre année de lecture
            </Text>
            <Text style={styles.facts}>53 semaines · un carré par jour</Text>
          </View>
          {days && (
            <View style={styles.totals}>
              <Text
                style={texts.accent}
              >{`${pages.toLocaleString('fr-FR')} ${pages > 1 ? 'pages' : 'page'}`}</Text>
              <Text
                style={styles.facts}
              >{`≈ ${counted(booksRead, 'livre')} · ${counted(activeDays, 'jour')}`}</Text>
            </View>
          )}
        </View>
        {isMissing && (
          <View style={styles.offline}>
            <Icon name="wifi-off" size={11} color={Colors.warning} />
            <Text style={[texts.fine, { color: Colors.warning }]}>mode hors-ligne</Text>
          </View>
        )}
        <YearGrid weeks={weeks} isKnown={!!days} />
        <View {...a11yHidden} style={styles.legend}>
          <Text style={texts.fine}>Moins</Text>
          {LEGEND.map((shade) => (
            <View key={shade} style={[styles.square, styles[shade]]} />
          ))}
          <Text style={texts.fine}>Plus</Text>
        </View>
        <Text style={[texts.fine, styles.hint]}>{"glissez pour voir toute l'année"}</Text>
      </Card>
    </Animated.View>
  );
}

function YearGrid({ weeks: latest, isKnown }: { weeks: YearActivityCell[][]; isKnown: boolean }) {
  // React draws these hundreds of squares in a second pass, and the page answers touches meanwhile.
  const weeks = useDeferredValue(latest, []);
  const { showToast } = useToast();
  const scroller = useRef<ScrollView>(null);
  const tell = (day: YearActivityCell) => {
    void haptic('light');
    showToast(dayStory(day), 'info');
  };
  const square = (day: YearActivityCell) => {
    if (day.isFuture || !isKnown)
      return <View key={day.date} style={[styles.square, !day.isFuture && styles.none]} />;
    const look = [styles.square, styles[shadeOf(day)], day.isToday && styles.today];
    return isBrowser ? (
      <Touch
        key={day.date}
        label={dayLabel(day)}
        tabIndex={day.isToday ? 0 : -1}
        onPress={() => tell(day)}
        style={look}
      />
    ) : (
      <View key={day.date} style={look} />
    );
  };
  const columns = weeks.map((week) => (
    <View key={week[0]?.date} style={styles.week}>
      {week.map(square)}
    </View>
  ));
  return (
    <ScrollView
      ref={scroller}
      horizontal
      // A mouse cannot swipe: it needs the scroll bar.
      showsHorizontalScrollIndicator={isBrowser}
      onContentSizeChange={() => scroller.current?.scrollToEnd({ animated: false })}
      style={styles.scroller}
    >
      <View style={styles.year}>
        <View {...a11yHidden} style={styles.months}>
          {monthLabels(weeks).map(({ column, label }) => (
            <Text
              key={column}
              allowFontScaling={false}
              style={[styles.month, { left: GUTTER + column * PITCH }]}
            >
              {label}
            </Text>
          ))}
        </View>
        <View {...gridKeys} style={styles.grid}>
          <View {...a11yHidden} style={styles.gutter}>
            {WEEKDAYS.map((letter, row) => (
              <Text key={row} allowFontScaling={false} style={styles.weekday}>
                {letter}
              </Text>
            ))}
          </View>
          {isKnown && !isBrowser ? (
            <DaysButton weeks={weeks} pitch={PITCH} onPress={tell} style={styles.weeks}>
              {columns}
            </DaysButton>
          ) : (
            columns
          )}
        </View>
      </View>
    </ScrollView>
  );
}

const shade = (share: number) => ({
  backgroundColor: blend(Colors.gold, Colors.bgCardDeep, share),
});

const styles = themedStyles(() => ({
  card: { gap: 12 },
  head: { flexDirection: 'row', gap: Spacing.sm },
  titles: { flex: 1 },
  totals: { alignItems: 'flex-end' },
  facts: { ...texts.fine, fontSize: 11 },
  // On the card's edge, so that nothing moves when the mark comes and goes.
  offline: {
    position: 'absolute',
    top: -10,
    right: Spacing.md,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 6,
    borderWidth: 1,
    borderColor: Colors.warningBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCard,
  },
  scroller: isBrowser ? ({ scrollbarWidth: 'thin' } as ViewStyle) : {},
  year: { width: GRID_WIDTH },
  months: { height: 14 },
  month: { ...texts.fine, position: 'absolute', fontSize: 9, lineHeight: 12 },
  grid: { flexDirection: 'row', gap: PITCH - SQUARE, minHeight: 7 * PITCH },
  weeks: { flexDirection: 'row', gap: PITCH - SQUARE },
  gutter: { width: GUTTER - (PITCH - SQUARE), gap: PITCH - SQUARE },
  weekday: { ...texts.fine, height: SQUARE, fontSize: 8, lineHeight: SQUARE },
  week: { gap: PITCH - SQUARE },
  square: { width: SQUARE, height: SQUARE, borderRadius: 2 },
  none: { backgroundColor: Colors.bgCardDeep },
  faint: shade(0.18),
  light: shade(0.28),
  medium: shade(0.58),
  strong: { backgroundColor: Colors.gold },
  today: { borderWidth: 2, borderColor: Colors.warning },
  legend: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 4 },
  hint: { color: Colors.textFaint, textAlign: 'right' },
}));
