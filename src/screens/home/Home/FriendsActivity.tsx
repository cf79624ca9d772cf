import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import { useFriendFeed } from '../../../api/bookQueries';
import type { FeedItem } from '../../../api/reading';
import { CoverImage } from '../../../components/book/CoverImage';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { Avatar } from '../../../components/members/Avatar';
import { ShortText } from '../../../components/texts/ShortText';
import { useIsInFront } from '../../../hooks/useIsInFront';
import { useTimed } from '../../../hooks/useTimed';
import { a11yHidden } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame, Radius, Spacing } from '../../../theme/tokens';
import { toneColors, type Tone } from '../../../theme/tones';
import { calendarDay, formatDate, formatTime } from '../../../utils/dates';
import { DAY } from '../../../utils/durations';
import { frenchSpacing } from '../../../utils/frenchSpacing';
import { SectionHead } from './SectionHead';

const SHOWN = 10;

const LOOKS = new Map<string, [tone: Tone, icon: string]>([
  ['book_returned', ['green', 'check-circle']],
  ['review_published', ['gold', 'edit-3']],
  ['event_joined', ['info', 'calendar-check']],
  ['badge_unlocked', ['info', 'trophy']],
  ['friend_joined_tezi', ['gold', 'user-plus']],
  ['book_borrowed', ['warning', 'book-open']],
]);

const STARTS: [title: string, daysAgo: number][] = [
  ["Aujourd'hui", 0],
  ['Hier', 1],
  ['Cette semaine', 6],
  ['Plus ancien', Infinity],
];

/** `today` as in "2026-06-15". */
function groupByDay(feed: FeedItem[], today: string) {
  const daysAgo = ({ created_at: at }: FeedItem) =>
    (Date.parse(today) - Date.parse(calendarDay(at))) / DAY;
  const titleOf = (item: FeedItem) =>
    STARTS.find(([, days]) => daysAgo(item) <= days)?.[0] ?? 'Plus ancien';
  return STARTS.map(([title]) => ({
    title,
    items: feed.slice(0, SHOWN).filter((item) => titleOf(item) === title),
  })).filter(({ items }) => items.length > 0);
}

export function FriendsActivity({ title }: { title: string }) {
  const navigation = useNavigation();
  const today = useTimed(calendarDay);
  const { data, isPending } = useFriendFeed(5, { subscribed: useIsInFront(), retry: false });
  // Without an answer, "rien partagé" would be a guess.
  if (!isPending && !data) return null;
  const feed = data?.data ?? [];
  return (
    <View style={layout.stack}>
      <SectionHead title={title} />
      {isPending ? (
        <Placeholders />
      ) : feed.length === 0 ? (
        <Card style={styles.none}>
          <Icon name="users" size={28} />
          <Text style={[texts.strong, texts.centred]}>
            Vos amis lecteurs n&apos;ont rien partagé récemment
          </Text>
          <Text style={[texts.muted, texts.centred]}>
            Ajoutez des lecteurs pour croiser vos lectures.
          </Text>
          <Button
            look="outline"
            icon="user-plus"
            label="Découvrir des membres"
            onPress={() => navigation.navigate('Friends')}
          />
        </Card>
      ) : (
        groupByDay(feed, today).map(({ title: day, items }) => (
          <View key={day} style={layout.stack}>
            <Text style={texts.label}>{day}</Text>
            {items.map((item) => (
              <Activity key={item.uuid} item={item} />
            ))}
          </View>
        ))
      )}
    </View>
  );
}

function Activity({ item }: { item: FeedItem }) {
  const navigation = useNavigation();
  const { actor_uuid: friend, ref_type: type, ref_uuid: uuid, created_at: at } = item;
  const name = item.actor_name || 'Membre';
  const [tone, icon] = LOOKS.get(item.type) ?? ['gold', 'circle'];
  const { text: ink, background, frame } = toneColors(tone);
  const open = () => {
    if (uuid && type === 'books') navigation.navigate('BookDetail', { bookUuid: uuid });
    if (uuid && type === 'reviews') navigation.navigate('ReviewDetail', { reviewUuid: uuid });
  };
  const when = `${formatDate(at, { weekday: undefined, month: 'short', year: undefined })}, ${formatTime(at)}`;
  return (
    <View style={[styles.activity, { borderColor: frame }]}>
      <Touch
        label={`Activité de ${name}`}
        onPress={open}
        pressedStyle={styles.pressed}
        style={styles.button}
      />
      <Avatar
        uri={item.actor_avatar_url}
        name={name}
        size={36}
        userUuid={friend}
        onPress={
          friend ? () => navigation.navigate('UserProfile', { userUuid: friend }) : undefined
        }
      />
      <View {...a11yHidden} style={styles.words}>
        <ShortText lines={2} style={texts.medium}>
          {frenchSpacing(item.title)}
        </ShortText>
        <View style={styles.line}>
          <View style={[styles.badge, { backgroundColor: background }]}>
            <Icon name={icon} size={12} color={ink} />
          </View>
          <ShortText lines={2} style={[texts.fine, layout.fill]}>
            {name} · {when}
          </ShortText>
        </View>
      </View>
      {type === 'books' && item.book_cover_url ? (
        <View {...a11yHidden} style={styles.shown}>
          <CoverImage
            cover={{ cover_url: item.book_cover_url }}
            iconSize={12}
            style={styles.cover}
          />
        </View>
      ) : null}
    </View>
  );
}

const Placeholders = () => (
  <View {...a11yHidden} style={layout.stack}>
    {[1, 2].map((place) => (
      <View key={place} style={styles.activity}>
        <SkeletonBlock width={36} height={36} borderRadius={18} />
        <View style={styles.words}>
          <SkeletonBlock width="85%" height={12} />
          <SkeletonBlock width="55%" height={12} />
        </View>
      </View>
    ))}
  </View>
);

const styles = themedStyles(() => ({
  none: { alignItems: 'center', gap: Spacing.sm, marginBottom: 0 },
  activity: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    ...frame(),
  },
  button: { position: 'absolute', inset: 0, borderRadius: Radius.md },
  pressed: { backgroundColor: Colors.bgInput },
  shown: { pointerEvents: 'none' },
  words: { flex: 1, gap: Spacing.xs, pointerEvents: 'none' },
  line: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  badge: { padding: 4, borderRadius: Radius.full },
  cover: { width: 30, height: 40, borderRadius: 3 },
}));
