import { useState } from 'react';

import { haptic } from '../../../utils/haptic';

/** The search field that the header opens. */
export function useSearch() {
  const [searchOpen, setOpen] = useState(false);
  const [searchText, setSearchText] = useState('');
  return {
    searchOpen,
    searchText,
    setSearchText,
    searchActive: searchText.trim() !== '',
    toggleSearch: () => {
      void haptic('light');
      setSearchText('');
      setOpen(!searchOpen);
    },
  };
}

export type Search = ReturnType<typeof useSearch>;
