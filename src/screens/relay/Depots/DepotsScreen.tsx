import { FlatList, Text, View } from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';

import { places } from '../../../api/places';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { ActionButton } from '../../../components/buttons/ActionButton';
import { BackButton } from '../../../components/pages/BackButton';
import { GoldNote } from '../../../components/notices/GoldNote';
import { a11yHdr } from '../../../utils/a11y';
import { useLoad } from '../../../hooks/useLoad';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { RefreshControl } from '../../../platform/RefreshControl';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { NothingThere } from '../shared/NothingThere';
import { NearDepotCard } from './NearDepotCard';
import { usePosition } from '../../../hooks/usePosition';

/** The relay points around the phone. */
export function DepotsScreen() {
  const { bottom } = useSafeAreaInsets();
  const position = usePosition(true);
  const { data: depots = [], ...load } = useLoad(() => places.depots(position ?? undefined), {
    key: JSON.stringify(position),
  });
  return (
    <SafeAreaView edges={['top']} style={styles.page}>
      <Heading count={depots.length} isSorted={!!position} />
      <GoldNote text="Déposez ou récupérez des livres dans ces lieux partenaires à Antananarivo" />
      <FlatList
        data={depots}
        keyExtractor={({ id, uuid }) => String(id ?? uuid)}
        renderItem={({ item }) => <NearDepotCard depot={item} />}
        contentContainerStyle={[styles.list, { paddingBottom: Spacing.lg + bottom }]}
        ListEmptyComponent={
          <NothingThere
            icon="book"
            text={load.isLoading ? 'Chargement…' : 'Aucun point de dépôt trouvé.'}
          />
        }
        refreshControl={
          <RefreshControl
            refreshing={load.isRefreshing}
            onRefresh={load.refresh}
            tintColor={Colors.gold}
            colors={[Colors.gold]}
          />
        }
      />
    </SafeAreaView>
  );
}

function Heading({ count, isSorted }: { count: number; isSorted: boolean }) {
  const navigation = useAppNavigation();
  const { t } = useLanguage();
  const order = isSorted ? ' · Triés par distance' : '';
  return (
    <View style={styles.header}>
      {navigation.canGoBack() && <BackButton onPress={() => navigation.goBack()} />}
      <View style={styles.titles}>
        <Text {...a11yHdr()} style={styles.title}>
          {t('depots.title')}
        </Text>
        <Text style={styles.subtitle}>
          {`${count} point${count > 1 ? 's' : ''} disponibles${order}`}
        </Text>
      </View>
      <ActionButton
        icon="map"
        label="Carte"
        accessibilityLabel="Voir la carte des points de dépôt"
        look="gold"
        onPress={() => navigation.navigate('Map')}
        style={styles.map}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  page: { flex: 1, backgroundColor: Colors.bg },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    paddingVertical: Spacing.sm,
    paddingLeft: Spacing.sm,
    paddingRight: Spacing.md,
  },
  titles: { flex: 1, gap: 2 },
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 20 },
  // Two lines from the start: the order comes with the position.
  subtitle: {
    minHeight: 36,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 18,
  },
  map: { paddingHorizontal: 14, borderRadius: Radius.full },
  list: { gap: 12, padding: Spacing.md, paddingTop: Spacing.sm },
}));
