import { useEffect, useState } from 'react';

import type { BookSort } from '../../../api/books';
import type { TabParams } from '../../../app/navigation/params';
import { GENRES_FILTER } from '../../../utils/genres';

export type SubTab = 'list' | 'map' | 'wishlist';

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

const SUB_TABS: readonly unknown[] = ['list', 'map', 'wishlist'] satisfies SubTab[];

const knownGenre = (genre?: string) =>
  genre !== undefined && GENRES_FILTER.includes(genre) ? genre : null;

function subTabOf({ subTab, ...others }: CatalogueParams): SubTab | null {
  if (SUB_TABS.includes(subTab)) return subTab as SubTab;
  // Everything else that a link can ask for shows in the list.
  return Object.keys(others).length > 0 ? 'list' : null;
}

/** What the member has set on the page, and what the way to the page sets. */
export function useControls(params: CatalogueParams) {
  const [subTab, setSubTab] = useState<SubTab>(() => subTabOf(params) ?? 'list');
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

  const [taken, setTaken] = useState(params);
  if (taken !== params) {
    setTaken(params);
    setSubTab(subTabOf(params) ?? subTab);
    if (params.focusSearch === true) setPanelShown(true);
    if (params.initialSearch) search(params.initialSearch);
    const genre = knownGenre(params.genre);
    if (genre && genre !== filters.genre) {
      choose({ genre });
      setGenreGiven(true);
    }
  }

  useEffect(() => {
    const timer = setTimeout(
      () => setFilters((known) => (known.query === text ? known : { ...known, query: text })),
      TYPING_PAUSE,
    );
    return () => clearTimeout(timer);
  }, [text]);

  const shelf: Shelf = params.filter === 'mine' || params.filter === 'org' ? params.filter : 'whole';
  return {
    subTab,
    setSubTab,
    isPanelShown,
    setPanelShown,
    text,
    setText,
    filters,
    choose,
    chooseGenre: (genre: string) => {
      setGenreGiven(false);
      choose({ genre });
    },
    clearSearch: () => search(''),
    clearFilters: () => {
      setText('');
      setFilters(NO_FILTERS);
      setGenreGiven(false);
    },
    isGenreGiven: isGenreGiven && filters.genre !== ALL,
    shelf,
    wishlistOnly: params.wishlistOnly === true,
    isReview: params.mode === 'review',
  };
}

export type Controls = ReturnType<typeof useControls>;
