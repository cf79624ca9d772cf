import type { User } from '../../../api/auth';
import type { OwnProfile } from '../../../api/members';
import type { Position } from '../../../api/places';
import { buildSettings } from '../../../buildSettings';
import type { FormErrors } from '../../../hooks/useForm';
import { parseGenres } from '../../../utils/genres';
import { looksLikeEmail } from '../../../utils/looksLikeEmail';
import { pinnedPosition } from '../../../utils/positions';

const TEXTS = ['email', 'city', 'address', 'bio', 'facebook_profile'] as const;
export const MOST_GENRES = 5;
const PSEUDO = /^[A-Za-zÀ-ÿ0-9 _.'‘’-]{3,50}$/;

export type ProfileValues = Record<(typeof TEXTS)[number] | 'pseudo', string> & {
  position: Position | null;
  preferred_genres: string[];
};

export const valuesOf = (user: User): ProfileValues => ({
  pseudo: user.pseudo ?? '',
  email: user.email?.trim() ?? '',
  city: user.city ?? '',
  address: user.address ?? '',
  bio: user.bio ?? '',
  facebook_profile: user.facebook_profile ?? '',
  position: pinnedPosition(user),
  preferred_genres: parseGenres(user.preferred_genres),
});

/** In degrees: the service may round what it stores. */
const ROUNDING = 0.000001;

export const isSamePlace = (one: Position | null, other: Position | null) =>
  one && other
    ? Math.abs(one.lat - other.lat) <= ROUNDING && Math.abs(one.lng - other.lng) <= ROUNDING
    : one === other;

/** Only what differs is sent: other fields may have been changed on another device meanwhile. */
export function changesOf(values: ProfileValues, user: User): Partial<OwnProfile> {
  const known = valuesOf(user);
  const changes: Partial<OwnProfile> = {};
  // Keyboards add a blank after an address that they complete.
  const typed = { ...values, email: values.email.trim() };
  for (const name of TEXTS) {
    if (typed[name] !== known[name]) changes[name] = typed[name];
  }
  const pseudo = values.pseudo.trim();
  if (pseudo !== known.pseudo.trim()) changes.pseudo = pseudo || null;
  if (!isSamePlace(values.position, known.position)) {
    changes.latitude = values.position?.lat ?? null;
    changes.longitude = values.position?.lng ?? null;
  }
  if (values.preferred_genres.join('\n') !== known.preferred_genres.join('\n')) {
    changes.preferred_genres = values.preferred_genres;
  }
  return changes;
}

/** An empty field is accepted, one with nothing but blanks is not. */
export const isPseudoRefused = ({ pseudo }: ProfileValues) =>
  pseudo !== '' && !PSEUDO.test(pseudo.trim());

export function problemsOf(values: ProfileValues, user: User): FormErrors<ProfileValues & User> {
  const email = values.email.trim();
  const isPseudoNew = !!user.is_contributor && 'pseudo' in changesOf(values, user);
  return {
    ...(!user.name?.trim() && { name: 'Votre nom complet est requis.' }),
    ...(email &&
      !looksLikeEmail(email) && {
        email: `Adresse email invalide (ex : ${buildSettings.emailExample}).`,
      }),
    ...(isPseudoNew &&
      values.pseudo.trim() &&
      isPseudoRefused(values) && {
        pseudo:
          '3 à 50 caractères : lettres (avec accents), chiffres, espaces, tirets, underscores, points, apostrophes.',
      }),
  };
}
