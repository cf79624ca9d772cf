import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Text, View } from 'react-native';

import { books, type NearbyCopy } from '../../../api/books';
import { apiErrorMessage } from '../../../api/client/errors';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Chip } from '../../../components/inputs/Chip';
import { ListPage } from '../../../components/pages/ListPage';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { minHitSlop } from '../../../platform/a11y';
import { useAuth } from '../../../session/AuthProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { hasPosition } from '../../../utils/positions';
import { NearbyCopyCard, NearbyCopySkeleton } from './NearbyCopyCard';

const KILOMETRES = [5, 10, 25, 50];

const keyOf = ({ copyUuid }: NearbyCopy) => copyUuid;

export function BooksNearbyScreen() {
  const navigation = useNavigation();
  const { user } = useAuth();
  const [radius, setRadius] = useState(5);
  const widerRadius = KILOMETRES.find((wider) => wider > radius);
  const copies = usePaginatedList({
    key: ['copies nearby', radius],
    fetcher: () => books.nearby(radius),
    pageSize: Infinity,
    keyOf,
    shows: ['copies'],
    refusal: 'Impossible de charger les livres.',
    failure: apiErrorMessage,
  });
  return (
    <ListPage
      list={copies}
      keyOf={keyOf}
      renderItem={({ item }) => (
        <NearbyCopyCard
          copy={item}
          onPress={() => navigation.navigate('BookDetail', { bookUuid: item.bookUuid })}
        />
      )}
      skeleton={NearbyCopySkeleton}
      skeletonCount={3}
      empty={{
        icon: 'map-pin',
        title: 'Aucun livre à proximité',
        subtitle: `Aucun livre trouvé dans un rayon de ${radius} km. Essayez d'agrandir le rayon ou d'épingler votre position dans votre profil.`,
        action: widerRadius ? () => setRadius(widerRadius) : undefined,
        actionLabel: 'Agrandir le rayon',
      }}
      failure={{ icon: 'alert-circle', title: 'Erreur' }}
      end={null}
    >
      <View style={styles.radii}>
        <Text style={texts.small}>Rayon :</Text>
        {KILOMETRES.map((choice) => (
          <Chip
            key={choice}
            label={`${choice} km`}
            accessibilityLabel={`Rayon ${choice} km`}
            active={choice === radius}
            onPress={() => setRadius(choice)}
            style={[styles.radius, choice !== radius && styles.idle]}
          />
        ))}
      </View>
      {!hasPosition(user) && (
        <PositionBanner onOpenProfile={() => navigation.navigate('Profile')} />
      )}
    </ListPage>
  );
}

function PositionBanner({ onOpenProfile }: { onOpenProfile: () => void }) {
  return (
    <View style={styles.banner}>
      <Icon name="info" size={18} color={Colors.info} />
      <Text style={[texts.small, styles.invitation]}>
        Position inconnue — épinglez votre position dans votre profil pour des résultats précis.
      </Text>
      <Touch
        label="Aller à mon profil"
        hitSlop={minHitSlop}
        onPress={onOpenProfile}
        style={layout.tap}
      >
        <Text style={[texts.small, texts.accent]}>Profil</Text>
      </Touch>
    </View>
  );
}

const styles = themedStyles(() => ({
  radii: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.sm,
  },
  radius: { flex: 1, paddingHorizontal: 2 },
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
    backgroundColor: Colors.infoCard,
  },
  invitation: { flex: 1, color: Colors.info },
}));
