import type { User } from '../api/auth';
import { parseGenres } from './genres';
import { hasPosition } from './positions';

const isWritten = (text?: string | null) => !!text?.trim();

const ITEMS = {
  photo: (user: User) => !!user.avatar_url,
  bio: (user: User) => isWritten(user.bio),
  'genres préférés': (user: User) => parseGenres(user.preferred_genres).length > 0,
  ville: (user: User) => isWritten(user.city),
  'position sur la carte': hasPosition,
};

export type ProfileItem = keyof typeof ITEMS;
export const PROFILE_ITEMS = Object.keys(ITEMS) as ProfileItem[];

export const missingInProfile = (user: User | null): ProfileItem[] =>
  user ? PROFILE_ITEMS.filter((item) => !ITEMS[item](user)) : [];
