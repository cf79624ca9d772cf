import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';

import { reviews } from '../../../api/reviews';
import { LoadFailure } from '../../../components/notices/LoadFailure';
import { useRecord } from '../../../hooks/useRecord';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { a11yLink, minHitSlop } from '../../../utils/a11y';
import { ReviewCardItem, ReviewPlaceholder } from './ReviewCardItem';

const SHOWN_AT_FIRST = 3;

/** What readers say of the book. */
export function ReviewsSection({ bookUuid }: { bookUuid: string }) {
  const record = useRecord(['reviews', bookUuid], () => reviews.ofBook(bookUuid), {
    freshFor: 0,
    shows: ['reviews'],
  });
  const { data: list = [], isLoading, failure } = record;
  const [showsAll, setShowsAll] = useState(false);
  const count = list.length;

  if (isLoading) {
    return (
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel="Chargement des critiques"
        style={styles.section}
      >
        <SectionTitle look="capitals">Critiques</SectionTitle>
        <ReviewPlaceholder />
        <ReviewPlaceholder />
      </View>
    );
  }
  if (count === 0) {
    return (
      <View style={styles.section}>
        <SectionTitle look="capitals">Critiques</SectionTitle>
        {failure === null ? (
          <Text style={texts.muted}>
            {"Aucune critique pour l'instant. Soyez le premier à partager votre avis !"}
          </Text>
        ) : (
          <LoadFailure record={record} />
        )}
      </View>
    );
  }
  return (
    <View style={styles.section}>
      <SectionTitle look="capitals">{`Critiques (${count})`}</SectionTitle>
      {list.slice(0, showsAll ? count : SHOWN_AT_FIRST).map((review) => (
        <ReviewCardItem key={review.uuid} r={review} />
      ))}
      {count > SHOWN_AT_FIRST && !showsAll && (
        <Pressable
          {...a11yLink('Voir toutes les critiques de ce livre', {
            hint: 'Ouvre la liste complète des avis des lecteurs sur cet ouvrage.',
          })}
          hitSlop={minHitSlop}
          onPress={() => setShowsAll(true)}
          style={({ pressed }) => [styles.link, pressed && styles.pressed]}
        >
          <Text style={texts.link}>{`Voir toutes les critiques (${count})`}</Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  section: { gap: Spacing.sm },
  link: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.7 },
}));
