import { useState } from 'react';
import { FlatList, Pressable, ScrollView, Text, View } from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';

import { books } from '../../../api/books';
import { useAuth } from '../../../app/AuthProvider';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { Icon } from '../../../components/icons/Icon';
import { Chip } from '../../../components/inputs/Chip';
import { EmptyState } from '../../../components/pages/EmptyState';
import { ScreenHeader } from '../../../components/pages/ScreenHeader';
import { useLoad } from '../../../hooks/useLoad';
import { RefreshControl } from '../../../platform/RefreshControl';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { a11yBtn, minHitSlop, minTapStyle } from '../../../utils/a11y';
import { hasPosition } from '../../../utils/hasPosition';
import { CopySkeletonCard , CopyCard } from './NearbyCopyCard';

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

/** In kilometres. */
export const RADII = [5, 10, 25, 50] as const;

type Kilometres = (typeof RADII)[number];

export function useNearbyCopies() {
  const [radius, chooseRadius] = useState<Kilometres>(RADII[0]);
  const { data: copies = [], ...load } = useLoad(() => books.nearby(radius), {
    key: String(radius),
    refusal: 'Impossible de charger les livres.',
  });
  return {
    ...load,
    copies,
    radius,
    chooseRadius,
    widerRadius: RADII.find((wider) => wider > radius),
  };
}

interface Props {
  radius: Kilometres;
  onChoose: (radius: Kilometres) => void;
}

export function RadiusRow({ radius, onChoose }: Props) {
  return (
    <View style={styles.row}>
      <Text style={styles.label}>Rayon :</Text>
      {RADII.map((choice) => (
        <Chip
          key={choice}
          label={`${choice} km`}
          accessibilityLabel={`Rayon ${choice} km`}
          active={choice === radius}
          onPress={() => onChoose(choice)}
          style={[styles.chip, choice !== radius && styles.idle]}
        />
      ))}
    </View>
  );
}

export function PositionBanner({ onOpenProfile }: { onOpenProfile: () => void }) {
  return (
    <View style={styles.banner}>
      <Icon name="info" size={18} color={Colors.info} />
      <Text style={styles.text}>
        Position inconnue — épinglez votre position dans votre profil pour des résultats précis.
      </Text>
      <Pressable
        {...a11yBtn('Aller à mon profil')}
        hitSlop={minHitSlop}
        onPress={onOpenProfile}
        style={({ pressed }) => [minTapStyle(), pressed && styles.pressed]}
      >
        <Text style={styles.link}>Profil</Text>
      </Pressable>
    </View>
  );
}

const styles = themedStyles(() => ({
  page: { flex: 1, backgroundColor: Colors.bg },
  list: { padding: Spacing.md, paddingTop: Spacing.sm },
  notice: { flexGrow: 1, justifyContent: 'center' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.sm,
  },
  label: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13 },
  chip: { flex: 1, paddingHorizontal: 2 },
  idle: { backgroundColor: Colors.bgCard },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    marginHorizontal: Spacing.md,
    marginBottom: Spacing.sm,
    paddingHorizontal: 12,
    paddingVertical: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.infoBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.infoBg,
  },
  text: {
    flex: 1,
    color: Colors.info,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 18,
  },
  link: { color: Colors.gold, fontFamily: Typography.sansBold, fontSize: 13 },
  pressed: { opacity: 0.6 },
}));
