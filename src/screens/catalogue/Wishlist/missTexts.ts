import type { SearchMiss } from '../../../api/searchMisses';

export const shownTitle = ({ title, query }: SearchMiss): string =>
  title || query || 'Livre inconnu';

export const spokenName = (miss: SearchMiss): string =>
  `« ${shownTitle(miss)} »${miss.author ? ` par ${miss.author}` : ''}`;

export function editionOf({ published_date, publisher }: SearchMiss): string {
  const year = String(published_date || '').slice(0, 4);
  return [year, publisher].filter(Boolean).join(' · ');
}

export const isRequested = ({ converted, status }: SearchMiss): boolean =>
  converted === true || status === 'pending';
