import { useState } from 'react';

import { books, type Book } from '../../../../api/books';
import { useToast } from '../../../../feedback/ToastProvider';
import { useBusy } from '../../../../hooks/useBusy';
import { useSend } from '../../../../hooks/useSend';
import { pictureForm } from '../../../../utils/pictures';
import { useCoverPicker } from '../../../../hooks/useCoverPicker';
import type { Editing, EditForm } from '../BookDetail';

interface Options {
  bookUuid: string;
  book: Book | null;
  changeBook: (changes: Partial<Book>) => void;
  refreshBook: () => void;
}

/** The service completes what was sent; it is read again a moment later. */
const BEFORE_READING = 300;

const formOf = (book: Book | null): EditForm => ({
  title: book?.title ?? '',
  author: book?.author ?? '',
  genre: book?.genre ?? '',
  description: book?.description ?? '',
  language: book?.language ?? '',
  publisher: book?.publisher ?? '',
  published_year: String(book?.published_year || ''),
  pages: String(book?.pages || ''),
  condition_state: book?.condition_state || 'Bon état',
});

/** An emptied number is sent as "", and one that cannot be read as null. */
const numberIn = (text: string) => (text === '' ? '' : parseInt(text, 10) || null);

/** Correcting the title's record and its cover. */
export function useEditing({ bookUuid, book, changeBook, refreshBook }: Options): Editing {
  const { showToast } = useToast();
  const { send } = useSend();
  const { send: sendCover } = useSend();
  const [isOpen, setOpen] = useState(false);
  const [form, setForm] = useState(() => formOf(null));
  const [isSaving, save] = useBusy();
  const [isUploading, upload] = useBusy();

  const sendForm = async () => {
    const changes = {
      ...form,
      published_year: numberIn(form.published_year),
      pages: numberIn(form.pages),
    };
    if (!(await send(() => books.update(bookUuid, changes)))) return;
    showToast('Livre modifié');
    changeBook(changes);
    setOpen(false);
    setTimeout(refreshBook, BEFORE_READING);
  };

  const { pickCoverFromGallery } = useCoverPicker((picture) =>
    upload(async () => {
      const answer = await sendCover(async () =>
        books.uploadCover(bookUuid, await pictureForm('cover', 'cover.jpg', picture)),
      );
      if (!answer) return;
      showToast('Couverture mise à jour');
      const { cover_url: url, coverUrl, cover_external: external } = answer.data ?? {};
      changeBook({
        ...((url ?? coverUrl) && { cover_url: url ?? coverUrl }),
        ...(external !== undefined && { cover_external: external }),
      });
    }),
  );

  return {
    editModal: isOpen,
    setEditModal: setOpen,
    editForm: form,
    setEditForm: setForm,
    editLoading: isSaving,
    coverLoading: isUploading,
    openEditModal: () => {
      setForm(formOf(book));
      setOpen(true);
    },
    handleEditSave: () => save(sendForm),
    handlePickCover: pickCoverFromGallery,
  };
}
