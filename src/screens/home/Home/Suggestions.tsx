import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Text, View } from 'react-native';

import { CoverImage } from '../../../components/book/CoverImage';
import { StrategyBadge } from '../../../components/book/StrategyBadge';
import { StrategyTooltip } from '../../../components/book/StrategyTooltip';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Card } from '../../../components/lists/Card';
import { SidewaysRow } from '../../../components/lists/SidewaysRow';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { ShortText } from '../../../components/texts/ShortText';
import { a11yHidden } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame, Radius, Spacing } from '../../../theme/tokens';
import { resolveStrategyBadge } from '../../../utils/recommendationStrategies';
import type { Suggestion } from './homeBooks';
import { SectionHead } from './SectionHead';

interface Props {
  title: string;
  books: Suggestion[];
  isLoading: boolean;
  hasGenres: boolean;
}

export function Suggestions({ title, books, isLoading, hasGenres }: Props) {
  const navigation = useNavigation();
  const [explained, setExplained] = useState<string | null>(null);
  if (isLoading) {
    return (
      <View style={layout.stack}>
        <SectionHead title={title} />
        <View {...a11yHidden} style={[styles.row, styles.placeholders]}>
          {[1, 2, 3].map((place) => (
            <View key={place} style={styles.card}>
              <SkeletonBlock width={100} height={140} />
              <SkeletonBlock width="90%" height={12} />
              <SkeletonBlock width="60%" height={12} />
            </View>
          ))}
        </View>
      </View>
    );
  }
  if (books.length === 0) return hasGenres ? null : <GenresInvitation />;
  return (
    <View style={layout.stack}>
      <SectionHead title={title} />
      <SidewaysRow>
        {books.map((book) => (
          <SuggestedBook
            key={book.book_uuid}
            book={book}
            onPress={() => navigation.navigate('BookDetail', { bookUuid: book.book_uuid })}
            onExplain={() => setExplained(book.strategy ?? null)}
          />
        ))}
      </SidewaysRow>
      <Button
        look="outline"
        icon="sparkles"
        label="Voir plus de recommandations"
        onPress={() => navigation.navigate('Recommendations')}
      />
      <StrategyTooltip strategy={explained} onClose={() => setExplained(null)} />
    </View>
  );
}

interface BookProps {
  book: Suggestion;
  onPress: () => void;
  onExplain: () => void;
}

function SuggestedBook({ book, onPress, onExplain }: BookProps) {
  const { title, author, strategy, reason } = book;
  const { label } = resolveStrategyBadge(strategy);
  const spoken = `Recommandation ${label} : ${title} de ${author || 'auteur inconnu'}`;
  return (
    <View style={styles.card}>
      {/* Lies under the card's contents: the badge is a button too, and must not be inside another. */}
      <Touch
        label={reason ? `${spoken}. ${reason}` : spoken}
        onPress={onPress}
        pressedStyle={styles.pressed}
        style={styles.button}
      />
      <View {...a11yHidden} style={styles.shown}>
        <CoverImage cover={book} iconSize={24} style={styles.cover} />
        <ShortText lines={2} style={[texts.small, texts.bold, { color: Colors.text }]}>
          {title}
        </ShortText>
        {author ? (
          <ShortText lines={1} style={texts.fine}>
            {author}
          </ShortText>
        ) : null}
      </View>
      <StrategyBadge strategy={strategy} onPress={onExplain} />
      {reason ? (
        <Text {...a11yHidden} numberOfLines={2} style={[texts.fine, styles.reason]}>
          {reason}
        </Text>
      ) : null}
    </View>
  );
}

function GenresInvitation() {
  const navigation = useNavigation();
  return (
    <View
      accessibilityRole="summary"
      accessibilityLabel="Dites-nous ce que vous aimez lire. Choisir mes genres préférés."
    >
      <Card style={styles.invitation}>
        <SectionHead icon="heart" title="Dites-nous ce que vous aimez lire" />
        <Text style={texts.muted}>
          On vous proposera des livres sur mesure, rien que pour vous.
        </Text>
        <Button
          endIcon="chevron-right"
          label="Choisir"
          accessibilityLabel="Choisir mes genres préférés"
          onPress={() => navigation.navigate('Profile')}
        />
      </Card>
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: 12 },
  placeholders: { overflow: 'hidden' },
  card: {
    gap: Spacing.xs,
    width: 130,
    padding: Spacing.sm,
    ...frame(),
  },
  button: { position: 'absolute', inset: 0, borderRadius: Radius.md },
  pressed: { backgroundColor: Colors.bgInput },
  shown: { gap: 2, pointerEvents: 'none' },
  cover: { alignSelf: 'center', width: 100, height: 140, borderRadius: Radius.sm },
  reason: { pointerEvents: 'none' },
  invitation: { gap: 12, marginBottom: 0 },
}));
