/*
 * Draws a living book as a pressable card, and a placeholder of the same build for the time of
 * loading. The card cuts the themes once and hands the same short list to the spoken label and to
 * the badges, so that what is heard and what is seen agree. A press opens the detail page by the
 * uuid of the book. The placeholder shares the styles of the card, which keeps frame and spacing
 * alike when the real content arrives.
 */
import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { LivingBook } from '../../../api/livingBooks';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { Avatar } from '../../../components/members/Avatar';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { IconLine } from '../../../components/texts/IconLine';
import { Roomy } from '../../../components/texts/Roomy';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { ratingText, sessionsText } from '../shared/livingBookTexts';

const MAX_THEMES = 3;

/**
 * Builds one sentence per fact and joins them with spaces. Facts that are missing become false or
 * another falsy value and are filtered out first, so they leave no gap. A book without themes or
 * owner name, with one session and a rating of 5.0, reads "Titre, par un membre. 1 session. Noté
 * 5.0 sur 5. Disponible."
 */
function spoken(book: LivingBook, themes: string[]): string {
  const rating = ratingText(book);
  return [
    `${book.title}, par ${book.owner_name || 'un membre'}.`,
    themes.length > 0 && `Thèmes : ${themes.join(', ')}.`,
    `${sessionsText(book)}.`,
    rating && `Noté ${rating} sur 5.`,
    book.is_available ? 'Disponible.' : 'Indisponible.',
  ]
    .filter(Boolean)
    .join(' ');
}

export function LivingBookCard({ book }: { book: LivingBook }) {
  const navigation = useNavigation();
  // The owner may be absent: the avatar then takes its name from the title, and spoken says "un
  // membre". These fallbacks use ||, so an empty text is replaced as well, and likewise an empty
  // photo address gives way to the avatar of the owner.
  const { uuid, title, description, owner_name: owner } = book;
  // Five tags give the first three, two give both, and absent tags give an empty list that hides
  // the whole row. The theme is also the React key of its badge, so the tags of a book should be
  // distinct.
  const themes = book.tags?.slice(0, MAX_THEMES) ?? [];
  // Text or nothing: a falsy value drops both the star here and the sentence in the label.
  const rating = ratingText(book);
  // The double negation turns an absent availability into false, which a style list ignores. Such
  // a book counts as unavailable in the badge and in the label too.
  return (
    <Card
      accessibilityLabel={spoken(book, themes)}
      accessibilityHint="Appuyez pour voir le détail et réserver une session"
      onPress={() => navigation.navigate('LivingBookDetail', { uuid })}
      style={[styles.card, !!book.is_available && styles.bookable]}
    >
      <View style={styles.head}>
        <Avatar
          size={56}
          uri={book.photo_url || book.owner_avatar_url}
          name={owner || title}
          userUuid={book.owner_uuid}
        />
        <View style={styles.titles}>
          <View style={styles.titleLine}>
            <Roomy>
              <Text numberOfLines={3} style={texts.strong}>
                {title}
              </Text>
            </Roomy>
            {book.is_available ? (
              <StatusBadge icon="check-circle" variant="success" label="Disponible" />
            ) : (
              <StatusBadge icon="x-circle" variant="red" label="Indispo." />
            )}
          </View>
          <IconLine icon="user" text={owner} lines={1} />
        </View>
      </View>
      {description ? (
        <Text numberOfLines={3} style={texts.small}>
          {description}
        </Text>
      ) : null}
      {themes.length > 0 && (
        <View style={styles.themes}>
          {themes.map((theme) => (
            <StatusBadge key={theme} icon="tag" variant="gold" label={theme} />
          ))}
        </View>
      )}
      <View style={styles.foot}>
        <Icon name="users" size={14} color={Colors.textMuted} />
        <Text style={texts.fine}>{sessionsText(book)}</Text>
        {rating && (
          <>
            <Icon name="star" size={14} fill={Colors.gold} />
            <Text style={[texts.fine, texts.accent]}>{rating}</Text>
          </>
        )}
        <View style={styles.more}>
          <Text style={[texts.fine, texts.accent]}>Découvrir</Text>
          <Icon name="arrow-right" size={14} />
        </View>
      </View>
    </Card>
  );
}

/**
 * The first block has the size of the avatar, 56, and half of that as radius, which makes it a
 * circle. It takes no props, so the list can use it as a component before any book is known.
 */
export const LivingBookSkeletonCard = () => (
  <Card style={styles.card}>
    <View style={styles.head}>
      <SkeletonBlock width={56} height={56} borderRadius={28} />
      <View style={[styles.titles, styles.placeholder]}>
        <SkeletonBlock width="70%" height={16} />
        <SkeletonBlock width="40%" height={12} />
      </View>
    </View>
    <SkeletonBlock width="92%" height={12} />
    <SkeletonBlock width="80%" height={12} />
    <SkeletonBlock width="55%" height={12} />
    <View style={styles.themes}>
      <SkeletonBlock width={60} height={20} borderRadius={Radius.full} />
      <SkeletonBlock width={70} height={20} borderRadius={Radius.full} />
    </View>
  </Card>
);

/**
 * The left border is 3 wide in card itself and bookable changes colours only, so the content does
 * not shift with availability. Title line and foot may wrap, which gives long labels or large text
 * a second line instead of squeezing them.
 */
const styles = themedStyles(() => ({
  card: { gap: 10, padding: 12, borderLeftWidth: 3 },
  bookable: { borderColor: Colors.goldBorder, borderLeftColor: Colors.gold },
  head: { flexDirection: 'row', gap: 12 },
  titles: { flex: 1, gap: Spacing.xs },
  placeholder: { justifyContent: 'center', gap: 10 },
  titleLine: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    gap: 6,
  },
  themes: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  foot: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 6,
    paddingTop: 10,
    borderTopWidth: 1,
    borderTopColor: Colors.borderFaint,
  },
  more: { flexDirection: 'row', alignItems: 'center', gap: 6, marginLeft: 'auto' },
}));
