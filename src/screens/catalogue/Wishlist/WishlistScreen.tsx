import { useNavigation } from '@react-navigation/native';
import { Text } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { GoldNote } from '../../../components/notices/GoldNote';
import { ListPage } from '../../../components/pages/ListPage';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { MissCard, MissSkeletonCard } from './MissCard';
import { shownTitle } from './missTexts';
import { useSearchMisses } from './useSearchMisses';

interface Props {
  embedded?: boolean;
  /** When embedded: searches the catalogue, or shows all of it for an empty text. */
  onSearchAgain?: (text: string) => void;
}

export function WishlistScreen({ embedded = false, onSearchAgain }: Props) {
  const navigation = useNavigation();
  const { list, askToRemove, isRemoving, convert, isConverting } = useSearchMisses();
  const searchAgain = (text: string) => {
    if (embedded && onSearchAgain) onSearchAgain(text);
    else navigation.navigate('Catalogue', { initialSearch: text });
  };
  return (
    <ListPage
      right={false}
      embedded={embedded}
      list={list}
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
      <Button
        size="card"
        look="outline"
        icon="heart"
        label="Livres marqués d'un cœur"
        onPress={() => navigation.navigate('Catalogue', { wishlistOnly: true })}
        style={styles.hearts}
      />
    </ListPage>
  );
}

const styles = themedStyles(() => ({
  hearts: { marginHorizontal: Spacing.md },
  end: { paddingVertical: Spacing.sm, textAlign: 'center' },
}));
