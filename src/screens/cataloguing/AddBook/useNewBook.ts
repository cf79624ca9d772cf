import { useEffect, useEffectEvent, useState } from 'react';

import { isSet } from '../../../api/auth';
import type { IsbnRecord } from '../../../api/books';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { ask } from '../../../feedback/ask';
import { useToast } from '../../../feedback/ToastProvider';
import { useIsbnLookUp } from '../shared/useIsbnLookUp';
import { useBookForm } from './bookForm';
import { useDraftAutoSave } from './useDraftAutoSave';

export interface Found {
  isbn: string;
  record: IsbnRecord;
  /** In the catalogue already: publishing adds copies to it. */
  isKnown: boolean;
}

/** What is said of an answer depends on where the ISBN was asked for. */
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

export type Mode = keyof typeof TEXTS;

/** The field shows the scanned ISBN before its look-up starts. */
const AFTER_SCAN = 100;

/** Which book is being added: found by its ISBN, written down, or taken up again from a draft. */
export function useNewBook(start: { mode?: string; isbn?: string }) {
  const navigation = useAppNavigation();
  const { showToast } = useToast();
  const [mode, setMode] = useState<Mode>(start.mode === 'manual' ? 'manual' : 'isbn');
  const [step, setStep] = useState(0);
  const [isbn, setIsbn] = useState(start.isbn ?? '');
  const [found, setFound] = useState<Found | null>(null);
  /** What a look-up of the manual mode may fill in is locked meanwhile. */
  const [isLocked, setLocked] = useState(false);
  const { form, change, fill, makeRoomFor } = useBookForm();
  const { isSearching, lookUp, stop } = useIsbnLookUp();

  const startOver = (next: Mode) => {
    setMode(next);
    setStep(0);
  };

  const search = async (text: string) => {
    const asked = text.trim();
    if (!asked) return;
    if (found?.isbn === asked) {
      // The form holds its data already, and they may have been corrected.
      setLocked(false);
      return;
    }
    setFound(null);
    setLocked(mode === 'manual');
    makeRoomFor(asked);
    await lookUp(asked, (answer) => {
      setLocked(false);
      const said = TEXTS[mode];
      const record = answer?.success ? answer.data : null;
      if (!answer) showToast(said.failed, 'error');
      else if (!record || Object.keys(record).length === 0) {
        showToast(said.unknown, 'info');
        if (mode === 'isbn') startOver('manual');
      } else {
        const isKnown = isSet(answer.exists_locally);
        fill(asked, record);
        setFound({ isbn: asked, record, isKnown });
        if (isKnown) {
          showToast('Ce livre existe déjà au catalogue. Un nouvel exemplaire sera ajouté.', 'info');
        } else if (said.found) showToast(said.found, 'success');
      }
    });
  };
  const stopSearch = () => {
    stop();
    setLocked(false);
  };

  const onScanned = (scanned: string) => {
    setIsbn(scanned);
    setLocked(mode === 'manual');
    setTimeout(() => void search(scanned), AFTER_SCAN);
  };

  const { title, author, description } = form;
  const clearDraft = useBookDraft({ isbn, title, author, description }, (draft) => {
    const { isbn: known, ...texts } = draft;
    setIsbn(known);
    change(texts);
    if (Object.values(texts).some(Boolean)) startOver('manual');
  });

  return {
    mode,
    changeMode: (next: Mode) => {
      stopSearch();
      setFound(null);
      startOver(next);
    },
    step,
    setStep,
    isbn: {
      text: isbn,
      change: (text: string) => {
        // The answer still to come would fill in another book than the one now asked for.
        if (isSearching) stopSearch();
        setIsbn(text);
      },
      search: () => void search(isbn),
      scan: () => navigation.navigate('IsbnScan', { onScanned }),
      isSearching,
    },
    found,
    isLocked,
    form,
    change,
    clearDraft,
    isStarted: step > 0 || !!(isbn || title || author || description),
  };
}

interface BookDraft {
  isbn: string;
  title: string;
  author: string;
  description: string;
}

const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

/** Keeps what was written of a book that is not published yet, and offers it at the next opening. */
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
      // The draft stays until another book is written down.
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
