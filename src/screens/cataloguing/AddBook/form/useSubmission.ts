import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';

import { bookKeys } from '../../../../api/bookQueries';
import { books, type CreatedBook } from '../../../../api/books';
import { useToast } from '../../../../feedback/ToastProvider';
import { useBusy } from '../../../../hooks/useBusy';
import { attempt } from '../../../../utils/attempt';
import { compressImage } from '../../../../utils/compressImage';
import { haptic } from '../../../../utils/haptic';
import { pictureForm } from '../../../../utils/pictures';
import { newBook, publishedText } from './newBook';
import { lacksDepot } from './validateStep';

type Entry = Parameters<typeof newBook>[0];

/** Publishes the book with its copies, then its photo. */
export function useSubmission(entry: Entry, onPublished: () => void) {
  const { showToast } = useToast();
  const cache = useQueryClient();
  const [isSubmitting, run] = useBusy();
  const [isSubmitted, setSubmitted] = useState(false);
  const { form, copies } = entry;

  const refuse = (reason: string, kind: 'warning' | 'error') => {
    void haptic(kind);
    showToast(reason, 'error');
  };

  const uploadCover = async (created: Partial<CreatedBook>) => {
    const { cover } = form;
    // What a look-up found travels with the book itself.
    if (!cover || cover.isFromIsbn) return;
    if (created.existing === true && !created.cover_missing) return;
    const answer = await attempt(async () => {
      const uri = await compressImage(cover.uri, 'cover');
      const part = await pictureForm('cover', 'cover.jpg', { uri });
      return books.uploadCover(created.uuid ?? '', part);
    });
    if (answer?.success) return;
    void haptic('warning');
    showToast(
      answer
        ? `Livre publié, mais la couverture n'a pas été enregistrée : ${answer.message || 'erreur inconnue'}`
        : "Livre créé mais la couverture n'a pas pu être téléchargée.",
      'warning',
    );
  };

  const publish = async () => {
    void haptic('medium');
    const answer = await attempt(() => books.create(newBook(entry)));
    if (!answer?.success) {
      refuse(answer ? answer.message || 'Erreur' : 'Erreur réseau', 'error');
      return;
    }
    void cache.invalidateQueries({ queryKey: bookKeys.all });
    const created = answer.data ?? {};
    await uploadCover(created);
    void haptic('success');
    showToast(publishedText(created), 'success');
    setSubmitted(true);
    onPublished();
  };

  const handleSubmit = async () => {
    if (isSubmitted) return;
    if (!form.title.trim() || !form.author.trim()) {
      refuse('Titre et auteur obligatoires', 'warning');
    } else if (lacksDepot(copies)) {
      refuse('Veuillez choisir un point relais', 'warning');
    } else {
      await run(publish);
    }
  };

  return { isSubmitting, isSubmitted, handleSubmit };
}
