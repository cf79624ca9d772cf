import { FlatList, ScrollView, View } from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';

import { useAuth } from '../../app/AuthProvider';
import { useAppNavigation } from '../../app/navigation/useAppNavigation';
import { EmptyState } from '../../components/pages/EmptyState';
import { ScreenHeader } from '../../components/pages/ScreenHeader';
import { RefreshControl } from '../../platform/RefreshControl';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing } from '../../theme/tokens';
import { hasPosition } from '../../utils/hasPosition';
import { CopyCard } from './nearby/CopyCard';
import { CopySkeletonCard } from './nearby/CopySkeletonCard';
import { PositionBanner } from './nearby/PositionBanner';
import { RadiusRow } from './nearby/RadiusRow';
import { useNearbyCopies } from './nearby/useNearbyCopies';

/** The copies held around the member, by distance. */
export function BooksNearbyScreen() {
  const navigation = useAppNavigation();
  const { user } = useAuth();
  const nearby = useNearbyCopies();
  return (
    <SafeAreaView edges={['top']} style={styles.page}>
      <ScreenHeader title="Les livres près de moi" onBack={() => navigation.goBack()} />
      <RadiusRow radius={nearby.radius} onChoose={nearby.chooseRadius} />
      {!hasPosition(user) && (
        <PositionBanner onOpenProfile={() => navigation.navigate('Profile')} />
      )}
      <Copies {...nearby} onOpen={(bookUuid) => navigation.navigate('BookDetail', { bookUuid })} />
    </SafeAreaView>
  );
}

type CopiesProps = ReturnType<typeof useNearbyCopies> & { onOpen: (bookUuid: string) => void };

function Copies({ radius, widerRadius, chooseRadius, copies, failure, onOpen, ...load }: CopiesProps) {
  const { bottom } = useSafeAreaInsets();
  if (load.isLoading) {
    return (
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel="Chargement en cours"
        style={styles.list}
      >
        <CopySkeletonCard />
        <CopySkeletonCard />
        <CopySkeletonCard />
      </View>
    );
  }
  if (failure) {
    return (
      <ScrollView contentContainerStyle={styles.notice}>
        <EmptyState
          icon="alert-circle"
          title="Erreur"
          subtitle={failure}
          action={load.retry}
          actionLabel="Réessayer"
        />
      </ScrollView>
    );
  }
  if (copies.length === 0) {
    return (
      <ScrollView contentContainerStyle={styles.notice}>
        <EmptyState
          icon="map-pin"
          title="Aucun livre à proximité"
          subtitle={`Aucun livre trouvé dans un rayon de ${radius} km. Essayez d'agrandir le rayon ou d'épingler votre position dans votre profil.`}
          action={widerRadius && (() => chooseRadius(widerRadius))}
          actionLabel="Agrandir le rayon"
        />
      </ScrollView>
    );
  }
  return (
    <FlatList
      data={copies}
      keyExtractor={(copy) => copy.copyUuid}
      renderItem={({ item }) => <CopyCard copy={item} onOpen={onOpen} />}
      initialNumToRender={8}
      windowSize={9}
      contentContainerStyle={[styles.list, { paddingBottom: Spacing.lg + bottom }]}
      refreshControl={
        <RefreshControl
          refreshing={load.isRefreshing}
          onRefresh={load.refresh}
          tintColor={Colors.gold}
          colors={[Colors.gold]}
        />
      }
    />
  );
}

const styles = themedStyles(() => ({
  page: { flex: 1, backgroundColor: Colors.bg },
  list: { padding: Spacing.md, paddingTop: Spacing.sm },
  notice: { flexGrow: 1, justifyContent: 'center' },
}));
