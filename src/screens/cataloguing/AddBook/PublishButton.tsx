import { Text, View } from 'react-native';

import { books, type CreatedBook } from '../../../api/books';
import { attempt } from '../../../api/client/attempt';
import { Button } from '../../../components/buttons/Button';
import { useToast } from '../../../feedback/useToast';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { useSend } from '../../../hooks/useSend';
import { photoForm } from '../../../platform/device/pictures';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import type { BookForm, Cover } from './bookForm';
import { lacksDepot, newBook, publishedText, type Entry } from './newBook';

interface Props {
  isKnown: boolean;
  copyCount: number;
  isSending: boolean;
  /** Disables the button until the page closes: a second press would add the copies again. */
  isPublished: boolean;
  onPress: () => Promise<void>;
}

export function PublishButton({ isKnown, copyCount, isSending, isPublished, onPress }: Props) {
  const { isOffline } = useOfflineDisabled();
  const label = labelFor(isKnown, copyCount);
  return (
    <View style={styles.block}>
      <Button
        needsNetwork
        label={label}
        accessibilityLabel={isKnown ? label : 'Publier le livre'}
        disabled={isPublished}
        loading={isSending}
        onPress={onPress}
      />
      {isOffline && (
        <Text style={[texts.small, texts.centred]}>Hors-ligne — action indisponible</Text>
      )}
    </View>
  );
}

export function usePublishing() {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();

  const refuse = (reason: string) => {
    void haptic('warning');
    showToast(reason, 'error');
    return false;
  };
  const publish = async (entry: Entry): Promise<boolean> => {
    const { form, copies } = entry;
    if (!form.title.trim() || !form.author.trim()) return refuse('Titre et auteur obligatoires');
    if (lacksDepot(copies)) return refuse('Veuillez choisir un point relais');
    void haptic('medium');
    const answer = await send(async () => {
      const created = await books.create(newBook(entry));
      // Part of the sending, so that the page stays open until the photo has arrived.
      if (created.success) await sendPhoto(form, created.data ?? {});
      return created;
    });
    void haptic(answer ? 'success' : 'error');
    if (answer) showToast(publishedText(answer.data ?? {}));
    return !!answer;
  };

  const sendPhoto = async ({ cover }: BookForm, created: Partial<CreatedBook>) => {
    // A cover found by the ISBN is an address, sent with the book itself.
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
  return { publish, isSending: isBusy() };
}

const uploadCover = async (book: string, cover: Cover) =>
  books.uploadCover(book, await photoForm('cover', 'cover.jpg', cover, 'cover'));

function labelFor(isKnown: boolean, count: number): string {
  if (isKnown) return count > 1 ? `Ajouter ${count} exemplaires` : "Ajouter l'exemplaire";
  return count > 1 ? `Publier le livre (${count} ex.)` : 'Publier le livre';
}

const styles = themedStyles(() => ({
  block: { gap: Spacing.xs },
}));
