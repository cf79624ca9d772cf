import { useState } from 'react';

import { books } from '../../../api/books';
import { useLoad } from '../../../hooks/useLoad';

/** In kilometres. */
export const RADII = [5, 10, 25, 50] as const;
export type Radius = (typeof RADII)[number];

export function useNearbyCopies() {
  const [radius, chooseRadius] = useState<Radius>(RADII[0]);
  const { data: copies = [], ...load } = useLoad(() => books.nearby(radius), {
    key: String(radius),
    refusal: 'Impossible de charger les livres.',
  });
  return {
    ...load,
    copies,
    radius,
    chooseRadius,
    widerRadius: RADII.find((wider) => wider > radius),
  };
}
