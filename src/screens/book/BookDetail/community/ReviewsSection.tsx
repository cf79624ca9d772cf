import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';

import { a11yLink, minHitSlop } from '../../../../utils/a11y';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../../theme/tokens';
import { SectionTitle } from '../SectionTitle';
import { ReviewCardItem } from './ReviewCardItem';
import { ReviewSkeletonCard } from './ReviewSkeletonCard';
import { useBookReviews } from './useBookReviews';

const SHOWN_AT_FIRST = 3;

interface Props {
  bookUuid: string;
  /** Another value loads the reviews anew. */
  refreshNonce?: number;
}

/** What readers say of the book. */
export function ReviewsSection({ bookUuid, refreshNonce = 0 }: Props) {
  const { list, isLoading } = useBookReviews(bookUuid, refreshNonce);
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
        <SectionTitle>Critiques</SectionTitle>
        <ReviewSkeletonCard />
        <ReviewSkeletonCard />
      </View>
    );
  }
  if (count === 0) {
    return (
      <View style={styles.section}>
        <SectionTitle>Critiques</SectionTitle>
        <Text style={styles.empty}>
          {"Aucune critique pour l'instant. Soyez le premier à partager votre avis !"}
        </Text>
      </View>
    );
  }
  return (
    <View style={styles.section}>
      <SectionTitle>{`Critiques (${count})`}</SectionTitle>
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
          <Text style={styles.linkText}>{`Voir toutes les critiques (${count})`}</Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  section: { gap: Spacing.sm },
  empty: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 14, lineHeight: 20 },
  link: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.7 },
  linkText: {
    color: Colors.gold,
    fontFamily: Typography.sansMedium,
    fontSize: 14,
    textAlign: 'center',
  },
}));
