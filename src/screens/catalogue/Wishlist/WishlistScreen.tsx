import { Text } from 'react-native';

import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { GoldNote } from '../../../components/notices/GoldNote';
import { ListPage } from '../../../components/pages/ListPage';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { MissCard, MissSkeletonCard } from './MissCard';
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
  const { list, askToRemove, isRemoving, convert, isConverting } = useSearchMisses();
  const searchAgain = (text: string) => {
    if (embedded && onSearchAgain) onSearchAgain(text);
    else navigation.navigate('Catalogue', { initialSearch: text });
  };
  return (
    <ListPage
      title="Wishlist"
      right={false}
      embedded={embedded}
      // What could not be read again may have changed: the page says why, and offers another try.
      list={list.error ? { ...list, data: [] } : list}
      renderItem={({ item }) => (
        <MissCard
          miss={item}
          isRemoving={isRemoving(item)}
          isConverting={isConverting(item)}
          onRemove={() => askToRemove(item)}
          onSearch={() => searchAgain(item.query || shownTitle(item))}
          onConvert={() => void convert(item)}
        />
      )}
      skeleton={MissSkeletonCard}
      skeletonCount={4}
      empty={{
        icon: 'search',
        title: 'Votre wishlist est vide',
        subtitle:
          "Recherchez dans le catalogue — si un livre n'y est pas, vous pourrez l'ajouter ici.",
        action: () => searchAgain(''),
        actionLabel: 'Explorer le catalogue',
      }}
      end={<Text style={[texts.small, styles.end]}>— Fin de la liste —</Text>}
    >
      <GoldNote
        icon="info"
        text="Liste des livres que vous avez recherchés dans le catalogue sans résultat. Les administrateurs pourront les ajouter au catalogue à votre demande."
      />
    </ListPage>
  );
}

const styles = themedStyles(() => ({
  end: { paddingVertical: Spacing.sm, textAlign: 'center' },
}));
