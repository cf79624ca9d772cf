import { useEffect, useEffectEvent } from 'react';

import { alert } from '../../../platform/alert';
import { useDraftAutoSave } from './useDraftAutoSave';

export interface BookDraft {
  isbn: string;
  title: string;
  author: string;
  description: string;
}

const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

/** Keeps what was written of a book that is not published yet, and offers it at the next opening. */
export function useBookDraft(written: BookDraft, resume: (draft: BookDraft) => void) {
  const { value, clear } = useDraftAutoSave('tezi_addbook_draft', written);

  const offer = useEffectEvent((stored: Partial<BookDraft>) => {
    const draft = {
      isbn: textOf(stored.isbn),
      title: textOf(stored.title),
      author: textOf(stored.author),
      description: textOf(stored.description),
    };
    const name = draft.title.trim() ? `«\u00a0${draft.title.trim()}\u00a0»` : 'un livre';
    alert('Reprendre le brouillon ?', `Vous aviez commencé à ajouter ${name}.`, [
      // The draft stays until another book is written down.
      { text: 'Non', style: 'cancel' },
      { text: 'Reprendre', onPress: () => resume(draft) },
    ]);
  });
  useEffect(() => {
    if (value) offer(value);
  }, [value]);

  return { clear };
}
