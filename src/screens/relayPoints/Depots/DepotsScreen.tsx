import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import { places, type Depot } from '../../../api/places';
import { Button } from '../../../components/buttons/Button';
import { GoldNote } from '../../../components/notices/GoldNote';
import { BackButton } from '../../../components/pages/BackButton';
import { EmptyState } from '../../../components/pages/EmptyState';
import { ListPage } from '../../../components/pages/ListPage';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { ShortText } from '../../../components/texts/ShortText';
import { usePosition } from '../../../hooks/usePosition';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { a11yHdr } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius, Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { useListAround } from '../shared/useListAround';
import { NearDepotCard } from './NearDepotCard';

const keyOf = ({ id, uuid }: Depot) => String(id ?? uuid);

export function DepotsScreen() {
  const position = usePosition(true) ?? null;
  const depots = useListAround(position, (near) => ({
    key: ['relay points', near],
    fetcher: () => places.openDepots(near ?? undefined),
    keyOf,
    shows: ['copies'],
  }));
  return (
    <ListPage
      list={depots}
      keyOf={keyOf}
      renderItem={({ item }) => <NearDepotCard depot={item} />}
      skeleton={() => <EmptyState icon="book" title="Chargement…" />}
      skeletonCount={1}
      empty={{ icon: 'book', title: 'Aucun point de dépôt trouvé.' }}
      end={null}
    >
      <Heading
        count={depots.isKnown ? depots.data.length : null}
        isSorted={depots.data.some(({ distance_km: distance }) => typeof distance === 'number')}
      />
      <GoldNote text="Déposez ou récupérez des livres dans ces lieux partenaires à Antananarivo" />
    </ListPage>
  );
}

function Heading({ count, isSorted }: { count: number | null; isSorted: boolean }) {
  const navigation = useNavigation();
  const leave = useLeavePage();
  const { t } = useLanguage();
  const order = isSorted ? ' · Triés par distance' : '';
  return (
    <View style={styles.header}>
      <BackButton onPress={leave} />
      <View style={layout.lines}>
        <Text {...a11yHdr()} style={texts.title}>
          {t('depots.title')}
        </Text>
        {/* The blank keeps the line's height, so that the list does not move when the number comes. */}
        <ShortText lines={1} shrinks style={texts.small}>
          {count === null ? ' ' : `${counted(count, 'point')} disponibles${order}`}
        </ShortText>
      </View>
      <Button
        size="card"
        icon="map"
        label="Carte"
        accessibilityLabel="Voir la carte des points de dépôt"
        onPress={() => navigation.navigate('Map')}
        style={styles.map}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    paddingVertical: Spacing.sm,
    paddingLeft: Spacing.sm,
    paddingRight: Spacing.md,
  },
  map: { paddingHorizontal: 14, borderRadius: Radius.full },
}));
