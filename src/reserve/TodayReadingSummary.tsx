import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { Book } from '../api/books';
import { Touch } from '../components/buttons/Touch';
import { Icon } from '../components/icons/Icon';
import { Card } from '../components/lists/Card';
import { useToast } from '../feedback/useToast';
import { useTimed } from '../hooks/useTimed';
import { a11yHdr } from '../platform/a11y';
import { layout, texts } from '../theme/texts';
import { themedStyles } from '../theme/themedStyles';
import { Colors, Radius, Spacing } from '../theme/tokens';
import { calendarDay } from '../utils/dates';
import { haptic } from '../utils/haptic';
import { formatDayLabel } from '../utils/yearActivity';

interface Props {
  streakDays?: number | string | null;
  todayData?: { date?: string; pages?: number; duration_ms?: number; sessions?: number } | null;
  currentBook?: (Book & { daysLeft?: number }) | null;
}

export function fmtTime(durationMs?: number | null): string {
  const seconds = Math.floor((durationMs ?? 0) / 1000);
  const minutes = Math.floor(seconds / 60);
  const hours = Math.floor(minutes / 60);
  if (seconds < 2) return "moins d'1 min";
  if (minutes === 0) return `${seconds} s`;
  if (hours === 0) return `${minutes} min`;
  return minutes % 60 ? `${hours}h ${String(minutes % 60).padStart(2, '0')}` : `${hours}h`;
}

export function TodayReadingSummary({ streakDays, todayData, currentBook }: Props) {
  const navigation = useNavigation();
  const { showToast } = useToast();
  const { date, pages = 0, duration_ms: duration, sessions = 0 } = todayData ?? {};
  const streak = Math.floor(Number(streakDays) || 0);
  const time = fmtTime(duration);
  const today = useTimed(calendarDay);

  const tellDay = () => {
    void haptic('light');
    showToast(
      sessions === 0
        ? "Aujourd'hui : aucune session enregistrée. Démarrez le chronomètre pour suivre votre lecture."
        : `Aujourd'hui : ${pages} pages lues · ${time} (${sessions} session${sessions > 1 ? 's' : ''}).`,
      'info',
    );
  };
  const openBook = (book: Book) => {
    void haptic('light');
    navigation.navigate('BookDetail', { bookUuid: book.uuid, book });
  };

  const reading = currentBook ? `, livre en cours : ${currentBook.title}` : '';
  return (
    <View
      role="group"
      accessibilityLabel={`Aujourd'hui : ${pages} pages lues, ${time} de lecture${reading}`}
    >
      <Card style={styles.card}>
        <View style={layout.row}>
          <Icon name="book-open" size={20} />
          <View style={layout.fill}>
            <Text {...a11yHdr(2)} style={texts.heading}>
              {"Aujourd'hui"}
            </Text>
            <Text style={texts.small}>{formatDayLabel(date || today)}</Text>
          </View>
          {streak > 0 && (
            <View style={styles.streak}>
              <Icon name="flame" size={14} color={Colors.warning} />
              <Text style={[texts.strong, { color: Colors.warning }]}>{streak}j</Text>
            </View>
          )}
        </View>
        <Touch label="Voir le détail du jour" onPress={tellDay} style={layout.row}>
          <Figure label="PAGES LUES" value={String(pages)} />
          <Figure label="TEMPS DE LECTURE" value={time} />
        </Touch>
        {currentBook && (
          <Touch
            label={`Ouvrir la fiche de ${currentBook.title}`}
            onPress={() => openBook(currentBook)}
            style={styles.box}
          >
            <Text style={texts.label}>EN COURS</Text>
            <Text numberOfLines={1} style={texts.strong}>
              {currentBook.title}
            </Text>
            <Text numberOfLines={1} style={texts.small}>
              {currentBook.author}
              {typeof currentBook.daysLeft === 'number' && ` · ${currentBook.daysLeft}j restants`}
            </Text>
          </Touch>
        )}
      </Card>
    </View>
  );
}

const Figure = ({ label, value }: { label: string; value: string }) => (
  <View style={[styles.box, layout.fill]}>
    <Text style={texts.label}>{label}</Text>
    <Text style={texts.title}>{value}</Text>
  </View>
);

const styles = themedStyles(() => ({
  card: { gap: 12, marginBottom: 0 },
  streak: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    paddingHorizontal: Spacing.sm,
    borderRadius: Radius.full,
    backgroundColor: Colors.warningBg,
  },
  box: {
    alignSelf: 'stretch',
    padding: 12,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldCard,
  },
}));
