import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { books, type NearbyCopy } from '../../../api/books';
import { apiErrorMessage } from '../../../api/errors';

/** In kilometres. */
export const RADII = [5, 10, 25, 50] as const;
export type Radius = (typeof RADII)[number];

interface Found {
  copies: NearbyCopy[];
  failure?: string;
}

async function findCopies(radius: Radius): Promise<Found> {
  try {
    const { success, data, message } = await books.nearby(radius);
    if (success) return { copies: data ?? [] };
    return { copies: [], failure: message || 'Impossible de charger les livres.' };
  } catch (error) {
    return { copies: [], failure: apiErrorMessage(error) || 'Erreur réseau.' };
  }
}

export function useNearbyCopies() {
  const [radius, setRadius] = useState<Radius>(RADII[0]);
  const [isPulled, setPulled] = useState(false);
  // Nothing is kept: each choice of a radius asks again, and only the chosen one's answer counts.
  const { data, isFetching, refetch } = useQuery({
    queryKey: ['nearby', radius],
    queryFn: () => findCopies(radius),
    networkMode: 'always',
    staleTime: 0,
    gcTime: 0,
    refetchOnReconnect: false,
  });

  const load = (pulled: boolean) => {
    setPulled(pulled);
    void refetch();
  };
  return {
    radius,
    chooseRadius: (chosen: Radius) => {
      setPulled(false);
      setRadius(chosen);
    },
    widerRadius: RADII.find((wider) => wider > radius),
    copies: data?.copies ?? [],
    failure: data?.failure,
    isLoading: isFetching && !isPulled,
    isRefreshing: isFetching && isPulled,
    retry: () => load(false),
    refresh: () => load(true),
  };
}
