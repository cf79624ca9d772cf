import type { SearchMiss } from '../../../api/searchMisses';
import { formatDate } from '../../../utils/dates';

export const shownTitle = ({ title, query }: SearchMiss): string =>
  title || query || 'Livre inconnu';

/** How the spoken labels name an entry. */
export const spokenName = (miss: SearchMiss): string =>
  `« ${shownTitle(miss)} »${miss.author ? ` par ${miss.author}` : ''}`;

/** "1877 · Le Messager russe", or the one of the two that is known. */
export function editionOf({ published_date, publishedDate, publisher }: SearchMiss): string {
  const year = String(published_date || publishedDate || '').slice(0, 4);
  return [year, publisher].filter(Boolean).join(' · ');
}

export const isRequested = ({ converted, status }: SearchMiss): boolean =>
  converted === true || status === 'pending';

/** What follows "Ajouté": how long ago, and after a month the date. */
export function addedAgo(createdAt?: string | null): string {
  if (!createdAt) return '';
  const minutes = Math.floor((Date.now() - new Date(createdAt).getTime()) / 60_000);
  const days = Math.floor(minutes / 1440);
  if (minutes < 1) return "À l'instant";
  if (minutes < 60) return `il y a ${minutes} min`;
  if (minutes < 1440) return `il y a ${Math.floor(minutes / 60)} h`;
  if (days < 30) return `il y a ${days} j`;
  return formatDate(createdAt, { weekday: undefined, day: '2-digit', month: '2-digit' });
}
