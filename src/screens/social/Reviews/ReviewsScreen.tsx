import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { Text, View } from 'react-native';

import type { MainStackParams } from '../../../app/navigation/params';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { SearchField } from '../../../components/inputs/SearchField';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { EmptyState } from '../../../components/pages/EmptyState';
import { ListPage } from '../../../components/pages/ListPage';
import { a11yHidden } from '../../../platform/a11y';
import { useAuth } from '../../../session/AuthProvider';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { canWriteReview } from '../../../utils/canWriteReview';
import { counted } from '../../../utils/counted';
import { ReviewCard, ReviewCardPlaceholder } from './ReviewCard';
import { ORDERS, shownReviews, type Order } from './shownReviews';
import { useReviews } from './useReviews';

const CHIPS = Object.entries(ORDERS).map(([key, { label, icon }]) => ({
  key: key as Order,
  label,
  icon,
  accessibilityLabel: `Trier par ${label}`,
}));

interface Props {
  embedded?: boolean;
}

export function ReviewsScreen({ embedded = false }: Props) {
  const { params } = useRoute<RouteProp<MainStackParams, 'Reviews'>>();
  const navigation = useNavigation();
  const { user } = useAuth();
  const isMine = !embedded && params?.filter === 'mine';
  const { list, isRemoving, mayRemove, askToRemove } = useReviews(
    user,
    isMine ? user?.uuid : undefined,
  );
  const [search, setSearch] = useState('');
  const [order, setOrder] = useState<Order>('recent');
  const shown = shownReviews(list.data, search, order);
  const hasRows = !list.loading && list.data.length > 0;

  const mayWrite = canWriteReview(user);
  const write = () => navigation.navigate('BookReview', { book: null });
  return (
    <ListPage
      embedded={embedded}
      right={
        mayWrite && (
          <Button
            look="outline"
            size="card"
            icon="edit-3"
            label="Écrire"
            accessibilityLabel="Écrire une revue"
            onPress={write}
          />
        )
      }
      list={{ ...list, data: shown }}
      arrangement={`${order} ${search}`}
      renderItem={({ item }) => (
        <ReviewCard
          review={item}
          onOpen={() => navigation.navigate('ReviewDetail', { reviewUuid: item.uuid })}
          onOpenAuthor={() => navigation.navigate('UserProfile', { userUuid: item.author_uuid! })}
          onDelete={mayRemove(item) ? () => askToRemove(item) : undefined}
          isDeleting={isRemoving(item)}
        />
      )}
      skeleton={ReviewCardPlaceholder}
      skeletonCount={4}
      empty={
        hasRows ? (
          <NoMatch
            onReset={() => {
              setSearch('');
              setOrder('recent');
            }}
          />
        ) : (
          <NoReview
            isMine={isMine}
            mayWrite={mayWrite}
            onWrite={write}
            onExplore={() => navigation.navigate('Catalogue')}
          />
        )
      }
      end={
        <View style={styles.end}>
          <Icon name="check" size={14} color={Colors.textMuted} />
          <Text style={texts.small}>Fin de la liste</Text>
        </View>
      }
    >
      {list.loading && (
        <View
          {...a11yHidden}
          style={[styles.above, styles.inset, embedded && { paddingTop: Spacing.sm }]}
        >
          {!embedded && (
            <>
              <SkeletonBlock height={46} borderRadius={Radius.md} />
              <SkeletonBlock height={44} borderRadius={Radius.full} />
            </>
          )}
          <SkeletonBlock width={80} height={19} />
        </View>
      )}
      {hasRows && (
        <View style={[styles.above, embedded && { paddingTop: Spacing.sm }]}>
          {!embedded && (
            <>
              <SearchField
                value={search}
                onChangeText={setSearch}
                placeholder="Rechercher : titre, auteur, livre…"
                accessibilityLabel="Rechercher des revues"
                style={styles.inset}
              />
              <ChipGroup
                title="Trier"
                isTitleHidden
                isRow
                options={CHIPS}
                chosen={order}
                onPress={setOrder}
                rowStyle={styles.inset}
              />
            </>
          )}
          <Text style={[texts.small, styles.inset]}>
            {counted(shown.length, 'revue') + (search.trim() && ` pour « ${search.trim()} »`)}
          </Text>
        </View>
      )}
    </ListPage>
  );
}

const NoMatch = ({ onReset }: { onReset: () => void }) => (
  <View style={styles.empty}>
    <EmptyState icon="search" title="Aucune revue ne correspond à votre recherche." />
    <Button
      look="outline"
      label="Réinitialiser"
      accessibilityLabel="Réinitialiser la recherche"
      onPress={onReset}
    />
  </View>
);

interface NoReviewProps {
  isMine: boolean;
  mayWrite: boolean;
  onWrite: () => void;
  onExplore: () => void;
}

function NoReview({ isMine, mayWrite, onWrite, onExplore }: NoReviewProps) {
  const [toWriters, toReaders] = isMine
    ? [
        'Partagez votre avis sur un livre que vous avez lu pour commencer.',
        'Empruntez un livre puis partagez votre avis dès sa lecture terminée.',
      ]
    : [
        'Soyez le premier à partager votre avis sur un livre !',
        'Empruntez un livre puis partagez votre avis.',
      ];
  return (
    <View style={styles.empty}>
      <EmptyState
        icon="book-open"
        title={isMine ? "Vous n'avez pas encore publié de revue" : "Aucune revue pour l'instant"}
        subtitle={mayWrite ? toWriters : toReaders}
      />
      {mayWrite ? (
        <Button look="outline" icon="edit-3" label="Écrire une revue" onPress={onWrite} />
      ) : (
        <Button look="outline" icon="book-open" label="Explorer le catalogue" onPress={onExplore} />
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  above: { gap: Spacing.sm, paddingBottom: Spacing.sm },
  inset: { marginHorizontal: Spacing.md },
  empty: { alignItems: 'center' },
  end: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingVertical: Spacing.md,
  },
}));
