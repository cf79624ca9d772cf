import { DAY } from '../src/utils/durations';

export const daysAgo = (days: number) => new Date(Date.now() - days * DAY).toISOString();

/** The same key at each start; `family` is the hexadecimal start of a table's keys. */
export const uuidOf = (family: string, id: number) =>
  `${family.padEnd(8, '0')}-0000-4000-8000-${String(id).padStart(12, '0')}`;

/** A number from 0 to 1 that looks random, but is always the same for the same arguments. */
export function chance(...numbers: number[]): number {
  let hash = 0x9e3779b9;
  for (const number of numbers) {
    hash = Math.imul(hash ^ number, 0x9e3779b1);
    hash = Math.imul(hash ^ (hash >>> 16), 0x85ebca6b);
    hash = Math.imul(hash ^ (hash >>> 13), 0xc2b2ae35);
    hash ^= hash >>> 16;
  }
  return (hash >>> 0) / 2 ** 32;
}

export function pick<Item>(items: readonly Item[], ...numbers: number[]): Item {
  return items[Math.floor(chance(...numbers) * items.length)] as Item;
}
