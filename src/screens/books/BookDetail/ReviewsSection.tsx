import { useState } from 'react';
import { Text, View } from 'react-native';

import { reviews } from '../../../api/reviews';
import { Touch } from '../../../components/buttons/Touch';
import { LoadFailure } from '../../../components/notices/LoadFailure';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { useRecord } from '../../../hooks/useRecord';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { ReviewCardItem, ReviewPlaceholder } from './ReviewCardItem';

const SHOWN_AT_FIRST = 3;

export function ReviewsSection({ bookUuid }: { bookUuid: string }) {
  const record = useRecord(['reviews', bookUuid], () => reviews.ofBook(bookUuid), {
    freshFor: 0,
    shows: ['reviews'],
  });
  const { data, isLoading } = record;
  const list = data ?? [];
  const [showsAll, setShowsAll] = useState(false);
  const count = list.length;

  if (isLoading) {
    return (
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel="Chargement des critiques"
        style={layout.stack}
      >
        <SectionTitle look="capitals">Critiques</SectionTitle>
        <ReviewPlaceholder />
        <ReviewPlaceholder />
      </View>
    );
  }
  if (count === 0) {
    return (
      <View style={layout.stack}>
        <SectionTitle look="capitals">Critiques</SectionTitle>
        {data ? (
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
    <View style={layout.stack}>
      <SectionTitle look="capitals">{`Critiques (${count})`}</SectionTitle>
      {list.slice(0, showsAll ? count : SHOWN_AT_FIRST).map((review) => (
        <ReviewCardItem key={review.uuid} review={review} />
      ))}
      {count > SHOWN_AT_FIRST && !showsAll && (
        <Touch
          label="Voir toutes les critiques de ce livre"
          hint="Ouvre la liste complète des avis des lecteurs sur cet ouvrage."
          role="link"
          onPress={() => setShowsAll(true)}
          style={styles.link}
        >
          <Text style={texts.link}>{`Voir toutes les critiques (${count})`}</Text>
        </Touch>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  link: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
}));
