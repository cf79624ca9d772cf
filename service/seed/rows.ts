const DAY = 24 * 3600 * 1000;

export const daysAgo = (days: number) => new Date(Date.now() - days * DAY).toISOString();

/** The same key at each start; `family` is the hexadecimal start of a table's keys. */
export const uuidOf = (family: string, id: number) =>
  `${family.padEnd(8, '0')}-0000-4000-8000-${String(id).padStart(12, '0')}`;
