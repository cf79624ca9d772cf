import { parseJson } from '../api/client/parseJson';
import type { IconName } from '../theme/iconName';

export const GENRE_ICON: ReadonlyMap<string, IconName> = new Map<string, IconName>([
  ['Classique', 'mci:bank'],
  ['Roman', 'book-open'],
  ['Fantasy', 'mci:wizard-hat'],
  ['Poésie', 'feather'],
  ['Policier', 'search'],
  ['Biographie', 'user'],
  ['Développement', 'zap'],
  ['Science', 'mci:flask-outline'],
  ['Histoire', 'scroll'],
  ['Religion', 'mci:hand-heart'],
  ['Santé', 'heart'],
  ['Cuisine', 'mci:food-variant'],
  ['Art', 'mci:palette'],
  ['Voyage', 'mci:airplane'],
  ['Droit', 'mci:scale-balance'],
  ['Scolaire', 'mci:ruler'],
  ['Littérature africaine', 'globe'],
  ['Jeunesse', 'mci:star-shooting'],
  ['Autre', 'book'],
]);

export const GENRES_ALL = [...GENRE_ICON.keys()];
export const GENRES_FILTER = ['Tous', ...GENRES_ALL];

export function genreIcon(genre?: string | null): IconName {
  return GENRE_ICON.get(genre ?? '') ?? 'book';
}

export function parseGenres(value: unknown): string[] {
  const list: unknown = typeof value === 'string' ? parseJson(value) : value;
  return Array.isArray(list) ? list.filter((genre): genre is string => !!genre) : [];
}
