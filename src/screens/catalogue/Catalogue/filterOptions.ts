import type { BookSort } from '../../../api/books';
import type { Translate } from '../../../i18n/createTranslate';
import type { IconName } from '../../../theme/iconName';
import { GENRES_FILTER } from '../../../utils/genres';
import { ALL } from './useCatalogueControls';

export interface Option<Value extends string = string> {
  value: Value;
  label: string;
  icon?: IconName;
}

const GENRE_ICONS = new Map<string, IconName>([
  [ALL, 'layers'],
  ['Classique', 'book'],
  ['Roman', 'book-open'],
  ['Fantasy', 'star'],
  ['Poésie', 'feather'],
  ['Policier', 'search'],
  ['Biographie', 'user'],
  ['Développement', 'zap'],
  ['Science', 'mci:flask'],
  ['Histoire', 'clipboard'],
  ['Religion', 'heart'],
  ['Santé', 'heart'],
  ['Cuisine', 'coffee'],
  ['Art', 'image'],
  ['Voyage', 'map'],
  ['Droit', 'shield'],
  ['Scolaire', 'book'],
  ['Littérature africaine', 'globe'],
  ['Jeunesse', 'smile'],
]);

/** Without a translation, the service's own word for the genre or language. */
function textOf(t: Translate, family: 'genre' | 'language' | 'language.short', value: string) {
  const key = `catalogue.${family}.${value}` as const;
  const text = t(key);
  return text && text !== key ? text : value;
}

export const genreIcon = (genre: string): IconName => GENRE_ICONS.get(genre) ?? 'tag';

export const genreLabel = (t: Translate, genre: string) =>
  genre === ALL ? t('catalogue.genre.all') : textOf(t, 'genre', genre);

export const genreOptions = (t: Translate): Option[] =>
  GENRES_FILTER.map((genre) => ({
    value: genre,
    label: genreLabel(t, genre),
    icon: genreIcon(genre),
  }));

const SORTS: BookSort[] = ['recent', 'popular', 'rating', 'distance', 'title'];

export const sortOptions = (t: Translate): Option<BookSort>[] =>
  SORTS.map((sort) => ({ value: sort, label: t(`catalogue.sort_${sort}`) }));

export const LANGUAGES = [ALL, 'Français', 'Anglais', 'Malgache', 'Espagnol', 'Arabe', 'Autre'];

export const languageLabel = (t: Translate, language: string) => textOf(t, 'language', language);

export const shortLanguage = (t: Translate, language: string) =>
  textOf(t, 'language.short', language);

export const languageOptions = (t: Translate): Option[] =>
  LANGUAGES.map((language) => ({
    value: language,
    label: languageLabel(t, language),
    icon: language === ALL ? 'check-circle' : 'globe',
  }));
