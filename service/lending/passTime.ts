import type { Store } from '../store';

const HOUR = 3600 * 1000;

/**
 * Moves the clock of lending on, by moving its dates back: so the clocks of the phones stay right,
 * and nobody's session ends.
 */
export function passTime(store: Store, hours: number): void {
  const tables = [store.loans, store.reservations, store.handoverCodes, store.moves];
  for (const row of tables.flat()) {
    for (const [name, value] of Object.entries(row)) {
      if (!/_(at|date)$/.test(name) || typeof value !== 'string' || !value) continue;
      const before = new Date(Date.parse(value) - hours * HOUR);
      Object.assign(row, { [name]: before.toISOString() });
    }
  }
}
