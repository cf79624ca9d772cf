export function initialsOf(name?: string | null): string {
  const words = (name ?? '').split(/\s+/).filter(Boolean);
  // Spread, since an emoji or a rare letter takes two places in a string.
  const letters = words.slice(0, 2).map((word) => [...word][0]);
  return letters.join('').toUpperCase() || '?';
}
