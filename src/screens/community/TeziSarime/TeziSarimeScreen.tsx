/*
 * Lists the living books, lets the member search them and offers to create one. Typed text is
 * shown at once but enters the key of the list only after a pause in typing; untilSearched gets
 * both values, since the list can lag behind the field. A second read, of the member's sessions,
 * decides where creating leads and whether the round button appears. Embedded in another page, the
 * screen drops the search field and the round button, so creating is then offered by the empty
 * list alone.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { livingBooks } from '../../../api/livingBooks';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { SearchField } from '../../../components/inputs/SearchField';
import { ListPage } from '../../../components/pages/ListPage';
import { useToast } from '../../../feedback/useToast';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { useRecord } from '../../../hooks/useRecord';
import { untilSearched, useTypingPause } from '../../../hooks/useTypingPause';
import { useAuth } from '../../../session/AuthProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, adaptiveShadow } from '../../../theme/tokens';
import { tellCreationComesSoon } from '../shared/livingBookTexts';
import { LivingBookCard, LivingBookSkeletonCard } from './LivingBookCard';

/**
 * Padding below the last card, so that it can be scrolled clear of the round button. The button is
 * 56 high and stands Spacing.lg above the safe area; if either grows, this has to follow.
 */
const ROOM_FOR_BUTTON = 96;
/**
 * Shared by both reads so that they refresh alike. The const assertion keeps the literal type,
 * which would otherwise widen to string.
 */
const FRESH = { shows: ['livingBooks' as const], freshFor: 0 };

interface Props {
  embedded?: boolean;
}

export function TeziSarimeScreen({ embedded = false }: Props) {
  const navigation = useNavigation();
  const { showToast } = useToast();
  const { bottom } = useSafeAreaInsets();
  const [text, setText] = useState('');
  const search = useTypingPause(text);
  // The key holds the paused search and not the typed text; with the text in it, each keystroke
  // would start a list of its own.
  const list = usePaginatedList({
    key: ['living books', search],
    fetcher: (page) => livingBooks.list(page, search),
    ...FRESH,
  });
  const { isChecked, isOwner } = useOwnsLivingBook();

  // isOwner is false until the sessions have loaded, so an early press gets the message that
  // creation comes soon. The round button avoids this by waiting for isChecked; the action of the
  // empty list does not wait.
  const create = () => {
    if (!isOwner) return tellCreationComesSoon();
    showToast('Vous avez déjà un livre vivant. Gérez-le depuis « Mes sessions ».', 'info');
    navigation.navigate('MyLivingBook');
  };
  // The empty state goes by the typed text, so its title quotes what stands in the field, without
  // outer spaces. Clearing the text brings back the invitation to create a book.
  return (
    <ListPage
      embedded={embedded}
      list={untilSearched(list, text, search)}
      renderItem={({ item }) => <LivingBookCard book={item} />}
      skeleton={LivingBookSkeletonCard}
      skeletonCount={5}
      empty={
        text !== ''
          ? {
              icon: 'search',
              title: `Aucun livre vivant ne correspond à « ${text.trim()} ».`,
              subtitle: 'Essayez un autre mot-clé ou effacez la recherche.',
              action: () => setText(''),
              actionLabel: 'Effacer la recherche',
            }
          : {
              icon: 'users',
              title: 'Aucun livre vivant. Soyez le premier à partager votre histoire !',
              subtitle:
                'Devenez un livre vivant : les autres membres pourront réserver une session pour vous écouter.',
              action: create,
              actionLabel: 'Créer mon livre vivant',
            }
      }
      contentContainerStyle={!embedded && { paddingBottom: ROOM_FOR_BUTTON + bottom }}
    >
      {!embedded && (
        <SearchField
          value={text}
          onChangeText={setText}
          placeholder="Rechercher un thème, une histoire…"
          accessibilityLabel="Rechercher un livre vivant"
          style={styles.search}
        />
      )}
      {!embedded && isChecked && !isOwner && (
        <Touch
          label="Créer mon livre vivant"
          onPress={create}
          style={[styles.button, { bottom: Spacing.lg + bottom }]}
        >
          <Icon name="plus" size={28} color={Colors.textInverse} />
        </Touch>
      )}
    </ListPage>
  );
}

/** Sessions name the owner of the living book: they tell whether the member has one. */
function useOwnsLivingBook() {
  const { user } = useAuth();
  // The uuid in the key keeps the answers of two members apart, and the read waits until a user is
  // known. It asks for pending and confirmed sessions, so ownership rests on at least one of
  // these.
  const { data: sessions, isLoading } = useRecord(
    ['own living book', user?.uuid],
    () => livingBooks.sessions('book', ['pending', 'confirmed']),
    { ...FRESH, enabled: !!user?.uuid },
  );
  // Sessions not yet loaded give undefined, which becomes false here.
  const isOwner = !!sessions?.some((session) => session.book_owner_uuid === user?.uuid);
  return { isChecked: !isLoading, isOwner };
}

/**
 * The radius is half of 56, which makes the button a circle. Its distance from the bottom is set
 * where it is drawn, because the safe area is known only at render.
 */
const styles = themedStyles(() => ({
  search: { marginHorizontal: Spacing.md, marginBottom: Spacing.sm },
  button: {
    position: 'absolute',
    right: Spacing.md,
    zIndex: 1,
    width: 56,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 28,
    backgroundColor: Colors.gold,
    ...adaptiveShadow().gold,
  },
}));
