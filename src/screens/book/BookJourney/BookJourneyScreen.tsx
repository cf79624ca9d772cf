import { StackActions, useRoute, type RouteProp } from '@react-navigation/native';
import { useState } from 'react';
import { ScrollView } from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';

import { books, type BookJourney } from '../../../api/books';
import type { MainStackParams } from '../../../app/navigation/params';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { PageButton } from '../../../components/buttons/PageButton';
import { ScreenHeader } from '../../../components/pages/ScreenHeader';
import { useLoad } from '../../../hooks/useLoad';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { Figures } from './Figures';
import { JourneyMap } from './JourneyMap';
import { Legend } from './Legend';
import { PageNotice } from './PageNotice';
import { Timeline } from './Timeline';

type Params = MainStackParams['BookJourney'];

/** Where the copies of a title have been. */
export function BookJourneyScreen() {
  const { params } = useRoute<RouteProp<Partial<MainStackParams>, 'BookJourney'>>();
  return (
    <SafeAreaView edges={['top']} style={styles.screen}>
      {params?.bookUuid ? (
        <Journey key={params.bookUuid} {...params} />
      ) : (
        <PageNotice text="Trajet du livre introuvable." />
      )}
    </SafeAreaView>
  );
}

function Journey({ bookUuid, bookTitle }: Params) {
  const navigation = useAppNavigation();
  const [mapFailure, setMapFailure] = useState('');
  const load = useLoad(() => books.journey(bookUuid), { refusal: 'Échec du chargement' });
  const failure = mapFailure || load.failure;
  const journey = !failure && load.data?.events?.length ? load.data : null;
  const title = journey && (bookTitle || journey.book?.title);

  const retry = () => {
    void haptic('light');
    navigation.dispatch(StackActions.replace('BookJourney', { bookUuid, bookTitle }));
  };
  const openBook = () => {
    void haptic('light');
    navigation.navigate('BookDetail', { bookUuid });
  };
  return (
    <>
      <ScreenHeader title={title || 'Parcours du livre'} onBack={() => navigation.goBack()} />
      {load.isLoading ? (
        <PageNotice isWaiting text="Chargement du parcours…" />
      ) : failure ? (
        <PageNotice icon="alert-circle" color={Colors.red} text={failure}>
          <PageButton
            icon="refresh-cw"
            label="Réessayer"
            accessibilityLabel="Réessayer le chargement"
            onPress={retry}
          />
        </PageNotice>
      ) : journey ? (
        <JourneyPage
          journey={journey}
          onMapMissing={() =>
            setMapFailure('Carte indisponible (la bibliothèque de cartes ne s’est pas chargée)')
          }
          onOpenBook={openBook}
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
    </>
  );
}

interface PageProps {
  journey: BookJourney;
  onMapMissing: () => void;
  onOpenBook: () => void;
}

function JourneyPage({ journey, onMapMissing, onOpenBook }: PageProps) {
  const { bottom } = useSafeAreaInsets();
  const { events } = journey;
  return (
    <ScrollView contentContainerStyle={[styles.page, { paddingBottom: Spacing.lg + bottom }]}>
      <Figures journey={journey} />
      <JourneyMap events={events} onMissing={onMapMissing} />
      <Legend events={events} />
      <Timeline events={events} />
      <PageButton
        icon="book-open"
        label="Voir la fiche du livre"
        accessibilityLabel="Voir la fiche complète du livre"
        onPress={onOpenBook}
      />
    </ScrollView>
  );
}

const styles = themedStyles(() => ({
  screen: { flex: 1, backgroundColor: Colors.bg },
  page: { gap: Spacing.lg, padding: Spacing.md, paddingTop: Spacing.sm },
}));
