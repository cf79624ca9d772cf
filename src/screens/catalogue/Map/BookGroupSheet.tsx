import { FlatList } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { MapBook } from '../../../api/places';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { useNextStep } from '../../../hooks/useNextStep';
import { Spacing } from '../../../theme/tokens';

export interface BookGroup {
  location: string;
  books: MapBook[];
}

/** A member's home is called "Chez Rasoa": the title is "Livres chez Rasoa", without "à". */
const titleOf = (location: string) =>
  /^chez /i.test(location)
    ? `Livres c${location.slice(1)}`
    : `Livres ${location && `à ${location}`}`;

interface Props {
  group: BookGroup | null;
  onClose: () => void;
  onOpenBook: (book: MapBook) => void;
}

export function BookGroupSheet({ group, onClose, onOpenBook }: Props) {
  const { bottom } = useSafeAreaInsets();
  const { leaveFor, start } = useNextStep(onClose);
  return (
    <BottomSheet
      holdsList
      closesWithPage
      visible={group !== null}
      title={titleOf(group?.location ?? '')}
      maxHeight="85%"
      dimColor="rgba(0,0,0,0.6)"
      closeLabel="Fermer"
      onClose={onClose}
      onClosed={start}
    >
      <FlatList
        data={group?.books}
        keyExtractor={(book, place) => `${book.copy_uuid ?? book.uuid} ${place}`}
        contentContainerStyle={{ paddingBottom: Spacing.md + bottom }}
        renderItem={({ item }) => (
          <ChoiceRow
            title={item.title}
            titleLines={2}
            detail={item.author}
            detailLines={1}
            look="plain"
            accessibilityLabel={`Voir ${item.title}`}
            onPress={() => leaveFor(() => onOpenBook(item))}
          />
        )}
      />
    </BottomSheet>
  );
}
