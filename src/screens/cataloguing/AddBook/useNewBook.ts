import { useEffect, useEffectEvent, useState } from 'react';

import type { IsbnRecord } from '../../../api/books';
import { ask } from '../../../feedback/ask';
import { useToast } from '../../../feedback/useToast';
import { useFailureToast } from '../../../hooks/useSend';
import { useIsbnLookUp } from '../shared/useIsbnLookUp';
import { useBookForm } from './bookForm';
import { useDraftAutoSave } from './useDraftAutoSave';

export interface Found {
  isbn: string;
  record: IsbnRecord;
  /** The catalogue has the title already: publishing adds copies to it. */
  isKnown: boolean;
}

/** The toasts of a look-up, by the tab in which it was started. */
const TEXTS = {
  isbn: {
    found: null,
    unknown: 'ISBN non reconnu dans les bases publiques. Saisie manuelle requise.',
    failed: 'Erreur réseau',
  },
  manual: {
    found: 'Livre trouvé — champs pré-remplis automatiquement.',
    unknown: 'ISBN introuvable (catalogue et bases externes). Saisie manuelle activée.',
    failed: 'Erreur réseau — saisie manuelle activée.',
  },
};

type Mode = keyof typeof TEXTS;

export function useNewBook(start: { mode?: string; isbn?: string }) {
  const { showToast } = useToast();
  const tellFailure = useFailureToast();
  const [mode, setMode] = useState<Mode>(start.mode === 'manual' ? 'manual' : 'isbn');
  const [step, setStep] = useState(0);
  const [isbn, setIsbn] = useState(start.isbn ?? '');
  const [found, setFound] = useState<Found | null>(null);
  const { form, change, fill, makeRoomFor } = useBookForm(isbn.trim());
  const { lookUp, stop, rowFor } = useIsbnLookUp();

  const startOver = (next: Mode) => {
    setMode(next);
    setStep(0);
  };

  const search = async (text: string) => {
    const asked = text.trim();
    // Not twice for the same ISBN: the member may have corrected the data.
    if (!asked || found?.isbn === asked) return;
    setFound(null);
    makeRoomFor(asked);
    await lookUp(asked, (answer) => {
      const toasts = TEXTS[mode];
      if (answer instanceof Error) return tellFailure(answer, { failure: () => toasts.failed });
      const record = answer.success ? answer.data : null;
      if (!record || Object.keys(record).length === 0) {
        showToast(toasts.unknown, 'info');
        if (mode === 'isbn') startOver('manual');
      } else {
        const isKnown = !!answer.exists_locally;
        fill(asked, record);
        setFound({ isbn: asked, record, isKnown });
        if (isKnown) {
          showToast('Ce livre existe déjà au catalogue. Un nouvel exemplaire sera ajouté.', 'info');
        } else if (toasts.found) showToast(toasts.found, 'success');
      }
    });
  };

  const { title, author, description } = form;
  // The member did not type an ISBN that the page was opened with.
  const isTyped = !!((isbn !== start.isbn && isbn) || title || author || description);
  const written = { isbn: isTyped ? isbn : '', title, author, description };
  const clearDraft = useBookDraft(written, (draft) => {
    const { isbn: known, ...texts } = draft;
    setIsbn(known);
    change(texts);
    if (Object.values(texts).some(Boolean)) startOver('manual');
  });

  return {
    mode,
    changeMode: (next: Mode) => {
      stop();
      setFound(null);
      startOver(next);
    },
    step,
    setStep,
    isbn: rowFor(isbn, setIsbn, search),
    // A book found for the former ISBN must not be published under the new one.
    found: found?.isbn === isbn.trim() ? found : null,
    form,
    change,
    clearDraft,
    isStarted: step > 0 || isbn !== '' || isTyped,
  };
}

interface BookDraft {
  isbn: string;
  title: string;
  author: string;
  description: string;
}

const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

function useBookDraft(written: BookDraft, resume: (draft: BookDraft) => void) {
  const { value, clear } = useDraftAutoSave('tezi_addbook_draft', written);

  const offer = useEffectEvent((stored: Partial<BookDraft>) => {
    const draft = {
      isbn: textOf(stored.isbn),
      title: textOf(stored.title),
      author: textOf(stored.author),
      description: textOf(stored.description),
    };
    const name = draft.title.trim() ? `«\u00a0${draft.title.trim()}\u00a0»` : 'un livre';
    ask('Reprendre le brouillon ?', `Vous aviez commencé à ajouter ${name}.`, {
      // "Non" keeps the draft until the member starts another book.
      no: 'Non',
      yes: 'Reprendre',
      onYes: () => resume(draft),
      by: 'phone',
    });
  });
  useEffect(() => {
    if (value) offer(value);
  }, [value]);
  return clear;
}
