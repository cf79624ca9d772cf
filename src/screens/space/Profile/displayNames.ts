import type { User } from '../../../api/auth';

const MOST_NAMES = 8;

export const publicNameOf = (user: User | null) => user?.pseudo || user?.name;

export function displayNamesOf(name?: string | null): string[] {
  if (!name?.trim()) return [];
  const [first, ...others] = name.trim().split(/\s+/);
  const names = [
    ...others.map((word) => `${word} ${first}`),
    ...others.flatMap((word, place) => others.slice(place + 1).map((later) => `${word} ${later}`)),
    name,
  ];
  return [...new Set(names)].slice(0, MOST_NAMES);
}
