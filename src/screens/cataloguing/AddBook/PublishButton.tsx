import { Text, View } from 'react-native';

import { books, type CreatedBook } from '../../../api/books';
import { Button } from '../../../components/buttons/Button';
import { useToast } from '../../../feedback/ToastProvider';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import type { useSend } from '../../../hooks/useSend';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { attempt } from '../../../utils/attempt';
import { haptic } from '../../../utils/haptic';
import { photoForm } from '../../../utils/pictures';
import type { BookForm, Cover } from './bookForm';
import { lacksDepot, newBook, publishedText } from './newBook';
import type { Found } from './useNewBook';
import type { NewCopies } from './useNewCopies';

interface Props {
  isbn: string;
  found: Found | null;
  form: BookForm;
  copies: NewCopies;
  send: ReturnType<typeof useSend>['send'];
  isSending: boolean;
  /** A second press before the page has closed would add the copies again. */
  isPublished: boolean;
  onPublished: () => void;
}

/** Publishes the book with its copies, then its photo. */
export function PublishButton({
  isbn,
  found,
  form,
  copies,
  send,
  isSending,
  isPublished,
  onPublished,
}: Props) {
  const { showToast } = useToast();
  const { isOffline } = useOfflineDisabled();
  const isKnown = found?.isKnown ?? false;
  const label = labelFor(isKnown, copies.count);

  const refuse = (reason: string) => {
    void haptic('warning');
    showToast(reason, 'error');
  };
  const publish = async () => {
    if (!form.title.trim() || !form.author.trim()) {
      refuse('Titre et auteur obligatoires');
      return;
    }
    if (lacksDepot(copies)) {
      refuse('Veuillez choisir un point relais');
      return;
    }
    void haptic('medium');
    const entry = { isbn, source: found?.record.isbn_source, form, copies };
    const answer = await send(async () => {
      const created = await books.create(newBook(entry));
      // The button rests until the photo is there, too.
      if (created.success) await sendPhoto(created.data ?? {});
      return created;
    });
    if (!answer) {
      void haptic('error');
      return;
    }
    void haptic('success');
    showToast(publishedText(answer.data ?? {}));
    onPublished();
  };

  const sendPhoto = async (created: Partial<CreatedBook>) => {
    const { cover } = form;
    // What a look-up found travels with the book itself.
    if (!cover || cover.isFromIsbn) return;
    if (created.existing === true && !created.cover_missing) return;
    const answer = await attempt(() => uploadCover(created.uuid ?? '', cover));
    if (answer?.success) return;
    void haptic('warning');
    showToast(
      answer
        ? `Livre publié, mais la couverture n'a pas été enregistrée : ${answer.message || 'erreur inconnue'}`
        : "Livre créé mais la couverture n'a pas pu être téléchargée.",
      'warning',
    );
  };
  return (
    <View style={styles.block}>
      <Button
        needsNetwork
        label={label}
        accessibilityLabel={isKnown ? label : 'Publier le livre'}
        disabled={isPublished}
        loading={isSending}
        onPress={publish}
      />
      {isOffline && (
        <Text style={[texts.small, styles.note]}>Hors-ligne — action indisponible</Text>
      )}
    </View>
  );
}

const uploadCover = async (book: string, cover: Cover) =>
  books.uploadCover(book, await photoForm('cover', 'cover.jpg', cover, 'cover'));

function labelFor(isKnown: boolean, count: number): string {
  if (isKnown) return count > 1 ? `Ajouter ${count} exemplaires` : "Ajouter l'exemplaire";
  return count > 1 ? `Publier le livre (${count} ex.)` : 'Publier le livre';
}

const styles = themedStyles(() => ({
  block: { gap: Spacing.xs },
  note: { textAlign: 'center' },
}));
