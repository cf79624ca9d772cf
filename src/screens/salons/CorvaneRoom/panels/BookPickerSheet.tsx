import { useState } from 'react';
import { ScrollView, Text, View } from 'react-native';

import type { Book } from '../../../../api/books';
import { salons } from '../../../../api/salons';
import { CoverImage } from '../../../../components/book/CoverImage';
import { Button } from '../../../../components/buttons/Button';
import { Icon } from '../../../../components/icons/Icon';
import { ChoiceRow } from '../../../../components/inputs/ChoiceRow';
import { Input } from '../../../../components/inputs/Input';
import { SearchField } from '../../../../components/inputs/SearchField';
import { useLastKnown } from '../../../../hooks/useLastKnown';
import { useRecord } from '../../../../hooks/useRecord';
import { useTypingPause } from '../../../../hooks/useTypingPause';
import { MIN_TAP_SIZE } from '../../../../platform/a11y';
import { Spinner } from '../../../../platform/views/Spinner';
import { layout, texts } from '../../../../theme/texts';
import { themedStyles } from '../../../../theme/themedStyles';
import { Spacing } from '../../../../theme/tokens';
import { straightApostrophes } from '../../../../utils/foldText';
import { SalonSheet } from '../../shared/SalonSheet';

const SHORTEST_SEARCH = 2;

interface Choice {
  search: string;
  book: Book | null;
  milestone: string;
}

const NOTHING_CHOSEN: Choice = { search: '', book: null, milestone: '' };

const keyOf = (book: Book) => book.uuid || book.id;

interface Props {
  visible: boolean;
  onClose: () => void;
  onChoose: (book: string | number, milestone: string) => Promise<void>;
}

export function BookPickerSheet({ visible, onClose, onChoose }: Props) {
  const [choice, setChoice] = useState(NOTHING_CHOSEN);
  const { book, milestone } = choice;
  const change = (changes: Partial<Choice>) => setChoice({ ...choice, ...changes });

  const close = () => {
    setChoice(NOTHING_CHOSEN);
    onClose();
  };
  const confirm = () => {
    const key = book && keyOf(book);
    if (key) void onChoose(key, milestone.trim());
    close();
  };
  return (
    <SalonSheet
      title="Choisir un livre"
      maxHeight="85%"
      visible={visible}
      keepsText
      onClose={close}
      bodyStyle={styles.body}
      footer={
        <Button
          label="Confirmer"
          accessibilityLabel="Confirmer le livre en cours"
          disabled={!book}
          onPress={confirm}
        />
      }
    >
      <BookSearch
        {...choice}
        onSearch={(search) => change({ search })}
        onChoose={(found) => change({ book: found })}
      />
      {book && (
        <View style={styles.milestone}>
          <Icon name="flag" size={16} />
          <Input
            placeholder="Jalon courant (ex. Chapitre 5, page 120…)"
            maxLength={120}
            value={milestone}
            onChangeText={(text) => change({ milestone: text })}
            style={[layout.field, layout.fill]}
            inputStyle={styles.narrow}
          />
        </View>
      )}
    </SalonSheet>
  );
}

interface SearchProps extends Pick<Choice, 'search' | 'book'> {
  onSearch: (search: string) => void;
  onChoose: (book: Book) => void;
}

function BookSearch({ search, book: chosen, onSearch, onChoose }: SearchProps) {
  const wanted = straightApostrophes(search).trim();
  const asked = useTypingPause(wanted, 400);
  const isAsked = asked.length >= SHORTEST_SEARCH;
  const { data, failure } = useRecord(['salon book search', asked], () => salons.findBooks(asked), {
    enabled: isAsked,
  });
  const found = useLastKnown(isAsked && !failure ? data : NO_BOOKS) ?? NO_BOOKS;
  const isSearching = isAsked && !data && !failure;
  return (
    <>
      <View>
        <SearchField
          autoFocus
          placeholder="Rechercher dans le catalogue…"
          value={search}
          onChangeText={onSearch}
        />
        {isSearching && <Spinner style={styles.spinner} />}
      </View>
      {/* A low list leaves room for the milestone, whose field shows below once a book is chosen. */}
      <ScrollView
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        style={styles.results}
        contentContainerStyle={layout.stack}
      >
        {found.map((book) => (
          <ChoiceRow
            key={keyOf(book)}
            title={book.title}
            titleLines={2}
            detail={book.author}
            detailLines={1}
            picture={<CoverImage cover={book} iconSize={16} style={styles.cover} />}
            role="button"
            accessibilityLabel={`Sélectionner ${book.title}`}
            isChosen={!!chosen && keyOf(book) === keyOf(chosen)}
            onPress={() => onChoose(book)}
          />
        ))}
        {found.length === 0 && !isSearching && (
          <Text style={[texts.muted, styles.nothing]}>
            {wanted.length < SHORTEST_SEARCH
              ? 'Tapez au moins 2 caractères pour rechercher.'
              : wanted === asked && 'Aucun livre trouvé.'}
          </Text>
        )}
      </ScrollView>
    </>
  );
}

const NO_BOOKS: Book[] = [];

const styles = themedStyles(() => ({
  body: { gap: 12, paddingTop: Spacing.sm, paddingBottom: Spacing.sm },
  spinner: { position: 'absolute', top: 13, right: MIN_TAP_SIZE },
  results: { maxHeight: 280 },
  cover: { width: 32, height: 44, borderRadius: 4 },
  nothing: { paddingVertical: Spacing.md, textAlign: 'center' },
  milestone: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  narrow: { paddingHorizontal: Spacing.sm },
}));
