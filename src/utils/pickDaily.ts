/** Repeatable random numbers from 0 to 1: the same seed gives the same numbers (mulberry32). */
export function seededRandom(seed: number): () => number {
  // `>>> 0` keeps the state an unsigned 32-bit number, here and after each addition.
  let state = seed >>> 0;
  return () => {
    state = (state + 0x6d2b79f5) >>> 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

/** 17 December 2026 → 20261217, in the phone's time zone. */
export function daySeed(now: number | Date): number {
  const date = new Date(now);
  return date.getFullYear() * 10000 + (date.getMonth() + 1) * 100 + date.getDate();
}

/**
 * A list known to have a first item gives a result without undefined.
 */
export function pickDaily<T>(list: readonly [T, ...T[]], now: number | Date): T;
export function pickDaily<T>(
  list: readonly T[] | null | undefined,
  now: number | Date,
): T | undefined;
export function pickDaily<T>(
  list: readonly T[] | null | undefined,
  now: number | Date,
): T | undefined {
  if (!list?.length) return undefined;
  // The length is part of the seed, so adding an item can change today's pick. The draw stays
  // below 1, which keeps the index inside the list.
  const draw = seededRandom(daySeed(now) * 7 + list.length)();
  return list[Math.floor(draw * list.length)];
}
