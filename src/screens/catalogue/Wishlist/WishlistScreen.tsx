import { FlatList, Text, View } from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';

import type { SearchMiss } from '../../../api/searchMisses';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { EmptyState } from '../../../components/pages/EmptyState';
import { GoldNote } from '../../../components/notices/GoldNote';
import { ScreenHeader } from '../../../components/pages/ScreenHeader';
import { RefreshControl } from '../../../platform/RefreshControl';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { MissCard , MissSkeletonCard } from './MissCard';
import { shownTitle } from './missTexts';
import { useSearchMisses } from './useSearchMisses';

interface Props {
  /** Inside the Catalogue tab, above the tab bar and the round button. */
  embedded?: boolean;
  /** Searches the catalogue around it, when embedded; an empty text shows all of it. */
  onSearchAgain?: (text: string) => void;
}

/** The member's searches that found nothing, which the administrators may be asked to catalogue. */
export function WishlistScreen({ embedded = false, onSearchAgain }: Props) {
  const navigation = useAppNavigation();
  const searchAgain = (text: string) => {
    if (embedded && onSearchAgain) onSearchAgain(text);
    else navigation.navigate('Catalogue', { initialSearch: text });
  };

  const content = (
    <>
      <GoldNote
        icon="info"
        text="Liste des livres que vous avez recherchés dans le catalogue sans résultat. Les administrateurs pourront les ajouter au catalogue à votre demande."
      />
      <Misses roomBelow={embedded ? OVER_TAB_PAGE : Spacing.lg} onSearch={searchAgain} />
    </>
  );
  if (embedded) return <View style={styles.page}>{content}</View>;
  return (
    <SafeAreaView edges={['top']} style={styles.page}>
      <ScreenHeader title="Wishlist" onBack={() => navigation.goBack()} showBell={false} />
      {content}
    </SafeAreaView>
  );
}

/** What the tab bar and the round button cover of a tab's page. */
const OVER_TAB_PAGE = 170;

interface MissesProps {
  roomBelow: number;
  onSearch: (text: string) => void;
}

function Misses({ roomBelow, onSearch }: MissesProps) {
  const { bottom } = useSafeAreaInsets();
  const { misses, removingId, convertingId, askToRemove, convert, ...load } = useSearchMisses();

  if (load.isLoading) {
    return (
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel="Chargement en cours"
        style={[styles.list, styles.still]}
      >
        <MissSkeletonCard />
        <MissSkeletonCard />
        <MissSkeletonCard />
        <MissSkeletonCard />
      </View>
    );
  }

  const renderMiss = ({ item }: { item: SearchMiss }) => (
    <MissCard
      miss={item}
      isRemoving={item.id === removingId}
      isConverting={item.id === convertingId}
      onRemove={() => askToRemove(item)}
      onSearch={() => onSearch(item.query || shownTitle(item))}
      onConvert={() => void convert(item)}
    />
  );
  return (
    <FlatList
      data={misses}
      keyExtractor={({ id }) => String(id)}
      renderItem={renderMiss}
      contentContainerStyle={[styles.list, { paddingBottom: roomBelow + bottom }]}
      ListEmptyComponent={
        <EmptyState
          icon="search"
          title="Votre wishlist est vide"
          subtitle="Recherchez dans le catalogue — si un livre n'y est pas, vous pourrez l'ajouter ici."
          action={() => onSearch('')}
          actionLabel="Explorer le catalogue"
        />
      }
      ListFooterComponent={
        misses.length > 0 ? <Text style={styles.end}>— Fin de la liste —</Text> : null
      }
      refreshControl={
        <RefreshControl
          refreshing={load.isRefreshing}
          onRefresh={() => void load.refresh()}
          tintColor={Colors.gold}
          colors={[Colors.gold]}
        />
      }
    />
  );
}

const styles = themedStyles(() => ({
  page: { flex: 1, backgroundColor: Colors.bg },
  list: { gap: 12, padding: Spacing.md, paddingTop: Spacing.sm },
  still: { flex: 1, overflow: 'hidden' },
  end: {
    paddingVertical: Spacing.sm,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    textAlign: 'center',
  },
}));
