import { useEffect, useRef, useState } from 'react';

import { isSet } from '../../../../api/auth';
import { books, type IsbnRecord } from '../../../../api/books';
import { useToast } from '../../../../feedback/ToastProvider';
import { attempt } from '../../../../utils/attempt';

export interface Found {
  record: IsbnRecord;
  /** In the catalogue already: publishing adds copies to it. */
  isKnown: boolean;
}

const KNOWN = 'Ce livre existe déjà au catalogue. Un nouvel exemplaire sera ajouté.';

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

interface Options {
  fill: (isbn: string, data: IsbnRecord) => void;
  makeRoomFor: (isbn: string) => void;
  /** Nobody knows the ISBN: the book has to be written down. */
  onUnknown: () => void;
}

/** Finds a book's data by its ISBN. Only the latest look-up counts. */
export function useIsbnLookUp({ fill, makeRoomFor, onUnknown }: Options) {
  const { showToast } = useToast();
  const [found, setFound] = useState<Found | null>(null);
  const [isSearching, setSearching] = useState(false);
  const [isEditable, setEditable] = useState(true);
  const latest = useRef(0);

  const overtake = () => {
    latest.current += 1;
    return latest.current;
  };
  // What comes after the screen has closed says nothing any more.
  useEffect(() => () => void overtake(), []);

  const finish = () => {
    setSearching(false);
    setEditable(true);
  };

  const search = async (text: string, mode: Mode) => {
    const isbn = text.trim();
    if (!isbn) return;
    const own = overtake();
    setFound(null);
    setSearching(true);
    setEditable(mode === 'isbn');
    makeRoomFor(isbn);

    const answer = await attempt(() => books.findByIsbn(isbn));
    if (own !== latest.current) return;
    finish();
    const texts = TEXTS[mode];
    const record = answer?.success ? answer.data : null;
    if (!answer) {
      showToast(texts.failed, 'error');
    } else if (!record || Object.keys(record).length === 0) {
      showToast(texts.unknown, 'info');
      if (mode === 'isbn') onUnknown();
    } else {
      const isKnown = isSet(answer.exists_locally);
      fill(isbn, record);
      setFound({ record, isKnown });
      if (isKnown) showToast(KNOWN, 'info');
      else if (texts.found) showToast(texts.found, 'success');
    }
  };

  return {
    found,
    isSearching,
    /** While a look-up of the manual mode runs, what it may fill in is locked. */
    isEditable,
    lock: () => setEditable(false),
    searchIsbnWith: (text: string) => search(text, 'isbn'),
    searchIsbnManual: (text: string) => search(text, 'manual'),
    /** Drops the answer still to come. */
    stop: () => {
      overtake();
      finish();
    },
    forget: () => setFound(null),
  };
}
