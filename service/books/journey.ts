import type { BookJourney, JourneyEvent } from '../../src/api/books';
import { haversineDistance } from '../../src/utils/positions';
import type { Account } from '../members/members';
import { preferencesOf } from '../preferences/preferencesOf';
import type { Store } from '../store';
import type { Move, Place } from './books';
import { type CatalogueEntry, type Keeper, type KeptCopy, keepers } from './catalogue';

interface Stop {
  type: string;
  at: Keeper;
  ts: string | null;
}

const kindOf = ({ from, to }: Move) =>
  to.type === 'depot' ? 'deposited' : from.type === 'depot' ? 'picked_up' : 'declared';

function stopsOf(store: Store, reader: Account, { loans }: CatalogueEntry, copy: KeptCopy): Stop[] {
  const keeperOf = keepers(store, reader);
  const readerAt = (id: number): Keeper => {
    const at = keeperOf({ type: 'member', id });
    const isShown = id === reader.id || preferencesOf(store, { id }).privacy_show_reading_history;
    return isShown ? at : { ...at, name: 'un membre', city: null, latitude: NaN, longitude: NaN };
  };
  const moves = store.moves.filter(({ copyId }) => copyId === copy.id);
  const start = moves[0]?.from ?? copy.place;
  const placeAt = (time: string): Place =>
    moves.filter(({ created_at: at }) => at <= time).at(-1)?.to ?? start;
  const lent = loans.filter(({ copyId }) => copyId === copy.id);
  const begun = new Set(lent.map((loan) => loan.created_at));
  const ended = new Set(lent.map((loan) => loan.returned_at));
  const stays = lent.flatMap(({ borrowerId, created_at: from, returned_at: until }) => [
    { type: 'borrow_accepted', at: readerAt(borrowerId), ts: from },
    // When the next loan begins at the very end of this one, the copy went straight to its next reader.
    ...(until && !begun.has(until)
      ? [{ type: 'borrow_returned', at: keeperOf(placeAt(until)), ts: until }]
      : []),
  ]);
  // A return to a new place is a loan's end and a move at the same time, but one stop.
  const carried = moves.filter((move) => !ended.has(move.created_at));
  const past = [
    { type: 'declared', at: keeperOf(start), ts: copy.created_at },
    ...carried.map((move) => ({ type: kindOf(move), at: keeperOf(move.to), ts: move.created_at })),
    ...stays,
  ].sort((a, b) => a.ts.localeCompare(b.ts));
  const now = copy.loan ? readerAt(copy.loan.borrowerId) : keeperOf(copy.place);
  const current = { type: 'current', at: now, ts: null };
  // A withdrawn copy travels no more, and nobody knows where a lost one is.
  return copy.withdrawal_status ? past : [...past, current];
}

const lengthOf = (stops: Stop[]) =>
  stops.reduce((sum, { at }, index) => {
    const before = stops[index - 1]?.at;
    const step = haversineDistance(before?.latitude, before?.longitude, at.latitude, at.longitude);
    return Number.isFinite(step) ? sum + step : sum;
  }, 0);

export function journey(store: Store, entry: CatalogueEntry, reader: Account): BookJourney {
  const travels = entry.copies.map((copy) => stopsOf(store, reader, entry, copy));
  const events = travels.flatMap((stops, copyIndex) =>
    stops.map(({ type, at, ts }): JourneyEvent => ({
      type,
      lat: at.latitude,
      lng: at.longitude,
      label: at.type === 'member' ? `Chez ${at.name}` : at.name,
      sub: [travels.length > 1 && `Exemplaire ${copyIndex + 1}`, at.city]
        .filter(Boolean)
        .join(' · '),
      ts,
      copyIndex,
    })),
  );
  const places = events
    .filter(({ lat }) => Number.isFinite(lat))
    .map(({ lat, lng }) => `${lat} ${lng}`);
  const { uuid, title, author, cover_url } = entry.title;
  return {
    book: { uuid, title, author, cover_url },
    // Events of the type "current" have no time, and come last.
    events: events.sort((a, b) => (a.ts ?? '9').localeCompare(b.ts ?? '9')),
    stats: {
      total_stops: events.length,
      unique_locations: new Set(places).size,
      unique_holders: new Set(entry.loans.map(({ borrowerId }) => borrowerId)).size,
      total_distance_km: travels.reduce((sum, stops) => sum + lengthOf(stops), 0),
    },
  };
}
