import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { books, type BookJourney } from '../../../api/books';
import type { MainStackParams } from '../../../app/navigation/params';
import { Button } from '../../../components/buttons/Button';
import { Page } from '../../../components/pages/Page';
import { PageNotice } from '../../../components/pages/PageNotice';
import { useRecord } from '../../../hooks/useRecord';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { JourneyFigures } from './JourneyFigures';
import { JourneyMap } from './JourneyMap';
import { JourneyLegend, JourneyTimeline } from './JourneyTimeline';

const TITLE = 'Parcours du livre';

export function BookJourneyScreen() {
  const { params } = useRoute<RouteProp<Partial<MainStackParams>, 'BookJourney'>>();
  return params?.bookUuid ? (
    <Journey key={params.bookUuid} {...params} />
  ) : (
    <Page title={TITLE}>
      <PageNotice text="Trajet du livre introuvable." />
    </Page>
  );
}

function Journey({ bookUuid, bookTitle }: MainStackParams['BookJourney']) {
  const [isMapMissing, setMapMissing] = useState(false);
  const { data, isLoading, retry, ...record } = useRecord(
    ['journey', bookUuid],
    () => books.journey(bookUuid),
    { refusal: 'Échec du chargement', shows: ['copies', 'loans'] },
  );
  const journey = data?.events?.length ? data : null;
  const failure = isMapMissing
    ? 'Carte indisponible (la bibliothèque de cartes ne s’est pas chargée)'
    : !data && record.failure;

  const startAnew = () => {
    void haptic('light');
    setMapMissing(false);
    retry();
  };
  return (
    <Page title={(journey && !failure && (bookTitle || journey.book?.title)) || TITLE}>
      {isLoading ? (
        <PageNotice isWaiting text="Chargement du parcours…" />
      ) : failure ? (
        <PageNotice icon="alert-circle" color={Colors.red} text={failure}>
          <Button
            icon="refresh-cw"
            label="Réessayer"
            accessibilityLabel="Réessayer le chargement"
            onPress={startAnew}
          />
        </PageNotice>
      ) : journey ? (
        <JourneyPage
          bookUuid={bookUuid}
          journey={journey}
          onMapMissing={() => setMapMissing(true)}
        />
      ) : (
        <PageNotice
          icon="map-marker-off"
          title="Aucun parcours enregistré"
          text={
            "Ce livre n'a pas encore d'historique de localisation.\nDès qu'il sera emprunté ou déposé dans un relais, son parcours apparaîtra ici."
          }
        />
      )}
    </Page>
  );
}

interface JourneyPageProps {
  bookUuid: string;
  journey: BookJourney;
  onMapMissing: () => void;
}

function JourneyPage({ bookUuid, journey, onMapMissing }: JourneyPageProps) {
  const navigation = useNavigation();
  const { bottom } = useSafeAreaInsets();
  const { events } = journey;
  return (
    <ScrollView contentContainerStyle={[styles.page, { paddingBottom: Spacing.lg + bottom }]}>
      <JourneyFigures journey={journey} />
      <JourneyMap events={events} onMissing={onMapMissing} />
      <JourneyLegend events={events} />
      <JourneyTimeline events={events} />
      <Button
        icon="book-open"
        label="Voir la fiche du livre"
        accessibilityLabel="Voir la fiche complète du livre"
        onPress={() => {
          void haptic('light');
          navigation.navigate('BookDetail', { bookUuid });
        }}
      />
    </ScrollView>
  );
}

const styles = themedStyles(() => ({
  page: { gap: Spacing.lg, padding: Spacing.md, paddingTop: Spacing.sm },
}));
