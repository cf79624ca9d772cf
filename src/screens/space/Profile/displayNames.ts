const MOST = 8;

/** What a member may be called in place of the full name: made of its words. */
export function displayNamesOf(name?: string | null): string[] {
  if (!name?.trim()) return [];
  const [first, ...others] = name.trim().split(/\s+/);
  const names = [
    ...others.map((word) => `${word} ${first}`),
    ...others.flatMap((word, place) => others.slice(place + 1).map((later) => `${word} ${later}`)),
    name,
  ];
  return [...new Set(names)].slice(0, MOST);
}
