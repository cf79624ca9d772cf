import type { User } from '../../../api/auth';
import { isSame } from '../../../api/client/saveOver';
import type { OwnProfile } from '../../../api/members';
import type { Position } from '../../../api/places';
import type { LanguageCode } from '../../../i18n/LanguageProvider';
import type { Picture } from '../../../platform/device/pictures';
import { parseGenres } from '../../../utils/genres';
import { pinnedPosition } from '../../../utils/positions';
import { MOST_GENRES } from '../Profile/profileForm';

export const LONGEST_BIO = 300;
export const LONGEST_CITY = 100;

export interface WizardEntries {
  photo: Picture | null;
  bio: string;
  genres: string[];
  city: string;
  position: Position | null;
  lang: LanguageCode;
}

export const STEPS = [
  {
    key: 'photo',
    title: 'Photo de profil',
    subtitle: 'Ajoutez votre photo de profil',
    isDone: (user: User) => !!user.avatar_url,
    isValid: () => true,
  },
  {
    key: 'bio',
    title: 'Bio',
    subtitle: 'Présentez-vous en quelques mots',
    isDone: (user: User) => !!user.bio?.trim(),
    isValid: ({ bio }: WizardEntries) => bio.length <= LONGEST_BIO,
  },
  {
    key: 'genres',
    title: 'Genres préférés',
    subtitle: 'Sélectionnez vos 5 genres favoris',
    isDone: (user: User) => parseGenres(user.preferred_genres).length > 0,
    isValid: ({ genres }: WizardEntries) => genres.length <= MOST_GENRES,
  },
  {
    key: 'city',
    title: 'Ville',
    subtitle: 'Où habitez-vous ?',
    isDone: (user: User) => !!user.city?.trim(),
    isValid: ({ city }: WizardEntries) => city.length <= LONGEST_CITY,
  },
  {
    key: 'lang',
    title: 'Langue',
    subtitle: 'Quelle langue préférez-vous ?',
    isDone: (user: User) => !!(user.lang || user.preferred_language),
    isValid: () => true,
  },
] as const;

export const firstMissingStep = (user: User | null): number =>
  user
    ? Math.max(
        0,
        STEPS.findIndex(({ isDone }) => !isDone(user)),
      )
    : 0;

export const entriesOf = (user: User | null, lang: LanguageCode): WizardEntries => ({
  photo: null,
  bio: user?.bio ?? '',
  genres: parseGenres(user?.preferred_genres),
  city: user?.city ?? '',
  position: pinnedPosition(user),
  lang,
});

/** The wizard only adds: empty fields are left out, and untouched ones, which may be newer on another phone. */
export function changesOf(entries: WizardEntries, start: WizardEntries): Partial<OwnProfile> {
  const [bio, city] = [entries.bio.trim(), entries.city.trim()];
  const { genres, position } = entries;
  return {
    ...(bio && bio !== start.bio.trim() && { bio }),
    ...(genres.length > 0 && !isSame(genres, start.genres) && { preferred_genres: genres }),
    ...(city && city !== start.city.trim() && { city }),
    ...(position &&
      !isSame(position, start.position) && { latitude: position.lat, longitude: position.lng }),
  };
}
