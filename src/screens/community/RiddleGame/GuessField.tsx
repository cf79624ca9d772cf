import { useState } from 'react';
import { Keyboard, ScrollView, View } from 'react-native';

import { books, type Book } from '../../../api/books';
import { CoverImage } from '../../../components/book/CoverImage';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { SearchField } from '../../../components/inputs/SearchField';
import { ShortText } from '../../../components/texts/ShortText';
import { useRecord } from '../../../hooks/useRecord';
import { useTypingPause } from '../../../hooks/useTypingPause';
import { Spinner } from '../../../platform/views/Spinner';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { straightApostrophes } from '../../../utils/foldText';

const MAX_SUGGESTIONS = 8;

interface Props {
  isSending: boolean;
  /** Gives true when the field is to be emptied for the next title. */
  onGuess: (title: string) => Promise<boolean>;
}

export function GuessField({ isSending, onGuess }: Props) {
  const [text, setText] = useState('');
  const [isOffering, setOffering] = useState(false);
  const title = text.trim();
  const wanted = useTypingPause(title, 300);
  const isSearching = isOffering && wanted === title && wanted.length >= 2;
  const { answer, failure, isLoading } = useRecord(
    ['riddle titles', wanted],
    () => books.list({ q: straightApostrophes(wanted), limit: MAX_SUGGESTIONS }),
    { enabled: isSearching },
  );
  // The suggestions stay until the next ones come: the page must not jump with each letter.
  const [found, setFound] = useState<Book[]>([]);
  const [lastAnswer, setLastAnswer] = useState(answer);
  if (lastAnswer !== answer) {
    setLastAnswer(answer);
    if (answer || !isSearching) setFound(answer?.data ?? []);
  }
  const offered = isOffering && !failure && title.length >= 2 ? found : [];

  const choose = (book: Book) => {
    setText(book.title);
    setFound([]);
  };

  const guess = async () => {
    if (!title || isSending) return;
    Keyboard.dismiss();
    setOffering(false);
    // The member may be typing the next title already.
    if (await onGuess(title)) setText((now) => (now.trim() === title ? '' : now));
  };
  return (
    <View style={layout.stack}>
      <View>
        <SearchField
          value={text}
          onChangeText={(next) => {
            setText(next);
            setOffering(true);
          }}
          placeholder="Tapez le titre du livre..."
          clearLabel="Effacer la saisie"
          returnKeyType="send"
          onSubmitEditing={() => void guess()}
        />
        {isSearching && isLoading && <Spinner style={styles.searching} />}
      </View>
      {offered.length > 0 && (
        <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" style={styles.offered}>
          {offered.map((book) => (
            <Suggestion key={book.uuid} book={book} onPress={() => choose(book)} />
          ))}
        </ScrollView>
      )}
      <Button
        icon="send"
        label="Proposer"
        accessibilityLabel="Proposer ce titre"
        disabled={!title}
        loading={isSending}
        onPress={guess}
      />
    </View>
  );
}

const Suggestion = ({ book, onPress }: { book: Book; onPress: () => void }) => (
  <Touch
    label={`Sélectionner : ${book.title} — ${book.author ?? ''}`}
    onPress={onPress}
    style={styles.suggestion}
  >
    <CoverImage cover={book} iconSize={14} style={styles.cover} />
    <View style={layout.fill}>
      <ShortText lines={1} style={texts.medium}>
        {book.title}
      </ShortText>
      {book.author ? (
        <ShortText lines={1} style={texts.fine}>
          {book.author}
        </ShortText>
      ) : null}
    </View>
  </Touch>
);

const styles = themedStyles(() => ({
  searching: { position: 'absolute', right: 48, top: 13 },
  offered: {
    maxHeight: 240,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  suggestion: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: 52,
    paddingHorizontal: 12,
  },
  cover: { width: 28, height: 40, borderRadius: 3 },
}));
