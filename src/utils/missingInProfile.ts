import type { User } from '../api/auth';
import { parseGenres } from './genres';
import { hasPosition } from './places';

const isWritten = (text?: string | null) => !!text?.trim();

/** What makes a profile complete, in the words and the order in which the member is reminded of it. */
const ITEMS = {
  photo: (user: User) => !!user.avatar_url,
  bio: (user: User) => isWritten(user.bio),
  'genres préférés': (user: User) => parseGenres(user.preferred_genres).length > 0,
  ville: (user: User) => isWritten(user.city),
  'position sur la carte': hasPosition,
};

export type ProfileItem = keyof typeof ITEMS;
export const PROFILE_ITEMS = Object.keys(ITEMS) as ProfileItem[];

/** What is still to come, as the record stands: an entry counts once it is saved. */
export const missingInProfile = (user: User | null): ProfileItem[] =>
  user ? PROFILE_ITEMS.filter((item) => !ITEMS[item](user)) : [];
