import { useEffect, useEffectEvent, useState } from 'react';

import type { BookSort } from '../../../api/books';
import type { TabParams } from '../../../app/navigation/params';
import { GENRES_FILTER } from '../../../utils/genres';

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

const TYPING_PAUSE_MS = 350;

const NO_FILTERS: Filters = {
  query: '',
  genre: ALL,
  sort: 'recent',
  language: ALL,
  multiCopy: false,
};

export type Shelf = 'whole' | 'mine' | 'org';

export type CatalogueParams = NonNullable<TabParams['Catalogue']>;

/** Each parameter is named, since `setParams` keeps those that are not. */
export const WHOLE_CATALOGUE: CatalogueParams = {
  filter: undefined,
  wishlistOnly: undefined,
  initialSearch: undefined,
  genre: undefined,
  subTab: undefined,
  focusSearch: undefined,
};

const knownGenre = (genre?: string) =>
  genre !== undefined && GENRES_FILTER.includes(genre) ? genre : null;

/** Comes from the wishlist beside the list. An empty text shows the whole catalogue. */
export interface SearchRequest {
  text: string;
}

export const isNarrowed = ({ genre, sort, multiCopy, language }: Filters): boolean =>
  genre !== ALL || sort !== 'recent' || multiCopy || language !== ALL;

export function useCatalogueControls(params: CatalogueParams, request: SearchRequest | null) {
  const [isPanelShown, setPanelShown] = useState(true);
  const [text, setText] = useState(params.initialSearch ?? '');
  const [filters, setFilters] = useState<Filters>(() => ({
    ...NO_FILTERS,
    query: text,
    genre: knownGenre(params.genre) ?? ALL,
  }));
  const [isGenreFromLink, setGenreFromLink] = useState(() => knownGenre(params.genre) !== null);

  const choose = (change: Partial<Filters>) => setFilters((known) => ({ ...known, ...change }));
  /** Earlier searches and filters would hide the books that a link leads to. */
  const startAnew = (query: string, genre = ALL) => {
    setText(query);
    setFilters({ ...NO_FILTERS, sort: filters.sort, query, genre });
  };

  const [applied, setApplied] = useState({ params, request });
  if (applied.params !== params || applied.request !== request) {
    setApplied({ params, request });
    if (request && applied.request !== request) startAnew(request.text);
    if (applied.params !== params) {
      if (params.focusSearch === true) setPanelShown(true);
      const { initialSearch, filter, wishlistOnly } = params;
      const genre = knownGenre(params.genre);
      if (initialSearch !== undefined || genre || filter || wishlistOnly)
        startAnew(initialSearch ?? '', genre ?? ALL);
      if (genre && genre !== filters.genre) setGenreFromLink(true);
    }
  }

  // Sets nothing that is set already: React might repeat it later, over the filters of a link that came meanwhile.
  const settle = useEffectEvent(() => filters.query !== text && choose({ query: text }));
  // Not `useTypingPause`: a word that is cleared and typed again within the pause would not change its text.
  useEffect(() => {
    const timer = setTimeout(() => settle(), TYPING_PAUSE_MS);
    return () => clearTimeout(timer);
  }, [text]);

  return {
    isPanelShown,
    setPanelShown,
    text,
    // An emptied field shows the whole catalogue at once, without the pause after typing.
    type: (typed: string) => {
      setText(typed);
      if (typed === '') choose({ query: '' });
    },
    filters,
    choose,
    chooseGenre: (genre: string) => {
      setGenreFromLink(false);
      choose({ genre });
    },
    clearFilters: () => {
      setText('');
      setFilters(NO_FILTERS);
      setGenreFromLink(false);
    },
    isGenreFromLink: isGenreFromLink && filters.genre !== ALL,
  };
}
