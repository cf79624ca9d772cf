import { Text, View } from 'react-native';

import { tellChanged } from '../../../../api/client/reloads';
import { salonPanels, type SalonRating } from '../../../../api/salonPanels';
import { Button } from '../../../../components/buttons/Button';
import { Touch } from '../../../../components/buttons/Touch';
import { Stars } from '../../../../components/figures/Stars';
import { Icon } from '../../../../components/icons/Icon';
import { FieldLabel } from '../../../../components/inputs/FieldLabel';
import { Input } from '../../../../components/inputs/Input';
import { Card } from '../../../../components/lists/Card';
import { SkeletonBlock } from '../../../../components/lists/SkeletonBlock';
import { Avatar } from '../../../../components/members/Avatar';
import { StatusBadge } from '../../../../components/notices/StatusBadge';
import { SectionTitle } from '../../../../components/texts/SectionTitle';
import { ShortText } from '../../../../components/texts/ShortText';
import { useRecord } from '../../../../hooks/useRecord';
import { useAuth } from '../../../../session/AuthProvider';
import { layout, texts } from '../../../../theme/texts';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../../theme/tokens';
import { formatDay } from '../../../../utils/dates';
import { currentBookOf } from '../../shared/currentBook';
import { useSalon, type SalonPanelProps } from '../../shared/useSalon';
import { PanelFailure } from './PanelFailure';
import { usePanelSend } from './usePanelSend';
import { useWritingSheet } from './useWritingSheet';
import { WritingSheet } from './WritingSheet';

const starsOf = ({ rating }: SalonRating) => Number(rating) || 0;

const authorOf = ({ author_uuid, userUuid, user_uuid }: SalonRating) =>
  author_uuid ?? userUuid ?? user_uuid;

function averageOf(ratings: SalonRating[]): number | null {
  if (ratings.length === 0) return null;
  const sum = ratings.reduce((total, each) => total + starsOf(each), 0);
  return Math.round((10 * sum) / ratings.length) / 10;
}

export function RatingsTab({ salon, isArchived }: SalonPanelProps) {
  const { uuid, averageRating } = salon;
  const { user } = useAuth();
  const { send } = usePanelSend(uuid);
  // Loads the salon's record again: its average rating may have changed.
  useSalon(uuid);
  const book = currentBookOf(salon)?.key;
  // The book is part of the key: the next book starts without ratings.
  const record = useRecord(['salon ratings', uuid, book], () => salonPanels.ratings(uuid), {
    shows: [`salons ${uuid}`],
  });
  const ratings = record.data;
  const own = ratings?.find((each) => !!user && authorOf(each) === user.uuid);
  const sheet = useWritingSheet(`rating ${uuid} ${book}`, {
    book,
    rating: own ? starsOf(own) : 0,
    review: own?.review ?? '',
  });
  const { book: rated, rating, review } = sheet.values;
  const label = own ? 'Modifier ma note' : 'Noter ce livre';

  const rate = async () => {
    if (!rated) return null;
    const text = review.trim();
    const change = () =>
      salonPanels.rate(uuid, { bookId: rated, rating, ...(text && { review: text }) });
    const answer = await send(change, { done: 'Note enregistrée.' });
    if (answer) tellChanged(`salons ${uuid}`);
    return answer;
  };
  return (
    <Card style={styles.card}>
      <View style={layout.row}>
        <Icon name="star" size={16} />
        <SectionTitle look="capitals" style={layout.fill}>
          Notes du salon
        </SectionTitle>
      </View>
      {ratings ? (
        <>
          <Average average={averageRating ?? averageOf(ratings)} count={ratings.length} own={own} />
          <Button icon="star" label={label} disabled={!book || isArchived} onPress={sheet.open} />
          <SectionTitle look="capitals" level={3}>{`Critiques (${ratings.length})`}</SectionTitle>
          {ratings.length === 0 && (
            <Text style={texts.muted}>Aucune critique. Soyez le premier à donner votre avis !</Text>
          )}
          {ratings.map((each) => (
            <Rating key={each.id ?? each.uuid ?? authorOf(each)} rating={each} />
          ))}
        </>
      ) : record.failure ? (
        <PanelFailure record={record} />
      ) : (
        <SkeletonBlock height={160} borderRadius={12} />
      )}
      <WritingSheet
        title={label}
        sheet={{ ...sheet, close: sheet.drop }}
        isComplete={rating > 0}
        action={{
          label: 'Enregistrer',
          accessibilityLabel: 'Enregistrer ma note',
          onPress: () => sheet.save(rate),
        }}
      >
        <FieldLabel>Votre note</FieldLabel>
        <StarChoice rating={rating} onChange={(stars) => sheet.change({ rating: stars })} />
        <Input
          multiline
          label="Critique (optionnel)"
          placeholder="Partagez votre avis sur ce livre…"
          maxLength={1000}
          value={review}
          onChangeText={(text) => sheet.change({ review: text })}
        />
      </WritingSheet>
    </Card>
  );
}

interface AverageProps {
  average: number | null;
  count: number;
  own?: SalonRating;
}

const Average = ({ average, count, own }: AverageProps) => (
  <View style={styles.average}>
    <View style={styles.figure}>
      <Text style={styles.number}>{average === null ? '—' : average.toFixed(1)}</Text>
      <Stars rating={Math.round(average ?? 0)} size={14} />
    </View>
    <View style={styles.count}>
      <Text style={texts.muted}>{`${count} avis`}</Text>
      {own && <StatusBadge size="md" variant="gold" label={`Ma note : ${own.rating}`} />}
    </View>
  </View>
);

function Rating({ rating }: { rating: SalonRating }) {
  const name = rating.author_name ?? rating.userName;
  const day = formatDay(rating.created_at);
  return (
    <View style={styles.rating}>
      <Avatar
        size="sm"
        name={name}
        uri={rating.author_avatar ?? rating.user_avatar}
        userUuid={authorOf(rating)}
      />
      <View style={styles.texts}>
        <ShortText lines={1} style={texts.strong}>
          {name}
        </ShortText>
        <Stars rating={starsOf(rating)} />
        {rating.review ? <Text style={texts.body}>{rating.review}</Text> : null}
        {day ? <Text style={texts.fine}>{day}</Text> : null}
      </View>
    </View>
  );
}

interface StarProps {
  rating: number;
  onChange: (rating: number) => void;
}

const StarChoice = ({ rating, onChange }: StarProps) => (
  <View style={styles.stars}>
    {[1, 2, 3, 4, 5].map((star) => {
      const color = star <= rating ? Colors.gold : Colors.textFaint;
      return (
        <Touch
          key={star}
          label={`${star} étoile${star > 1 ? 's' : ''}`}
          isChosen={star === rating}
          onPress={() => onChange(star)}
          style={layout.tap}
        >
          <Icon name="star" size={32} color={color} fill={star <= rating ? color : 'none'} />
        </Touch>
      );
    })}
  </View>
);

const styles = themedStyles(() => ({
  card: { gap: 12, margin: Spacing.md, marginTop: Spacing.sm },
  average: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Spacing.lg },
  figure: { alignItems: 'center' },
  number: { color: Colors.gold, fontFamily: Typography.sansBold, fontSize: 32, lineHeight: 42 },
  count: { gap: 6 },
  rating: {
    flexDirection: 'row',
    gap: 12,
    paddingTop: 12,
    borderTopWidth: 1,
    borderTopColor: Colors.borderFaint,
  },
  texts: { flex: 1, gap: Spacing.xs },
  stars: { flexDirection: 'row', marginTop: Spacing.xs, marginBottom: Spacing.md, marginLeft: -6 },
}));
