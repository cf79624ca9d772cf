import { useState } from 'react';

import type { BookSort } from '../../../api/books';
import type { TabParams } from '../../../app/navigation/params';
import { useTypingPause } from '../../../hooks/useTypingPause';
import { GENRES_FILTER } from '../../../utils/genres';

/** What narrows the list, as far as the member chooses it on the page. */
export interface Filters {
  /** The search text once the member has stopped typing. */
  query: string;
  genre: string;
  sort: BookSort;
  language: string;
  /** Only titles of which two copies or more are free. */
  multiCopy: boolean;
}

export const ALL = 'Tous';

const NO_FILTERS: Filters = {
  query: '',
  genre: ALL,
  sort: 'recent',
  language: ALL,
  multiCopy: false,
};

/** Whose books are shown: everybody's, the member's own, or those of the head office. */
export type Shelf = 'whole' | 'mine' | 'org';

export type CatalogueParams = NonNullable<TabParams['Catalogue']>;

const TYPING_PAUSE = 350;

const knownGenre = (genre?: string) =>
  genre !== undefined && GENRES_FILTER.includes(genre) ? genre : null;

/** A text that another view of the page wants searched; the empty one shows everything again. */
export interface SearchRequest {
  text: string;
}

/** Whether the member has chosen anything but the whole catalogue as it comes. */
export const isNarrowed = ({ genre, sort, multiCopy, language }: Filters): boolean =>
  genre !== ALL || sort !== 'recent' || multiCopy || language !== ALL;

/** What the member has set on the page, and what the way to the page sets. */
export function useCatalogueControls(params: CatalogueParams, request: SearchRequest | null) {
  const [isPanelShown, setPanelShown] = useState(true);
  const [text, setText] = useState(params.initialSearch ?? '');
  const [filters, setFilters] = useState<Filters>(() => ({
    ...NO_FILTERS,
    query: text,
    genre: knownGenre(params.genre) ?? ALL,
  }));
  /** The genre came with the way to the page, which a banner tells. */
  const [isGenreGiven, setGenreGiven] = useState(() => knownGenre(params.genre) !== null);

  const choose = (change: Partial<Filters>) => setFilters((known) => ({ ...known, ...change }));
  const search = (wanted: string) => {
    setText(wanted);
    choose({ query: wanted });
  };

  const [taken, setTaken] = useState({ params, request });
  if (taken.params !== params || taken.request !== request) {
    setTaken({ params, request });
    if (request && taken.request !== request) search(request.text);
    if (taken.params !== params) {
      if (params.focusSearch === true) setPanelShown(true);
      if (params.initialSearch) search(params.initialSearch);
      const genre = knownGenre(params.genre);
      if (genre && genre !== filters.genre) {
        choose({ genre });
        setGenreGiven(true);
      }
    }
  }

  const settled = useTypingPause(text, TYPING_PAUSE);
  const [searched, setSearched] = useState(settled);
  if (settled !== searched) {
    setSearched(settled);
    if (settled === text) choose({ query: text });
  }

  return {
    isPanelShown,
    setPanelShown,
    text,
    // The whole catalogue is there already: nobody needs to wait for it.
    type: (typed: string) => (typed === '' ? search('') : setText(typed)),
    filters,
    choose,
    chooseGenre: (genre: string) => {
      setGenreGiven(false);
      choose({ genre });
    },
    clearFilters: () => {
      setText('');
      setFilters(NO_FILTERS);
      setGenreGiven(false);
    },
    isGenreGiven: isGenreGiven && filters.genre !== ALL,
  };
}
