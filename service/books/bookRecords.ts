/*
 * Shapes catalogue entries and kept copies into the records that the app reads. `bookRecord` is
 * the base: it picks one copy through `bestCopy` and describes the title by it, and `bookPage`
 * then overlays what the title's own page needs. Counts come from the whole entry, whereas place,
 * holder and distance come from single copies. Nothing is written to the store, and the order of
 * an entry's copies must stay untouched.
 */
import type { Book, LocationType, NearbyCopy } from '../../src/api/books';
import type { Position } from '../../src/api/places';
import { haversineDistance } from '../../src/utils/positions';
import type { Account } from '../members/members';
import type { Store } from '../store';
import { type CatalogueEntry, type KeptCopy, catalogue, inCirculation } from './catalogue';

export const kilometresTo = ({ keeper }: KeptCopy, from: Position) =>
  haversineDistance(from.lat, from.lng, keeper.latitude, keeper.longitude);

/**
 * 2.345 becomes 2.3. An infinite distance becomes null.
 */
export const rounded = (kilometres: number) =>
  Number.isFinite(kilometres) ? Math.round(kilometres * 10) / 10 : null;

/**
 * 0.45 gives "450 m" and 2.345 gives "2,3 km", with the decimal comma of French.
 */
export const distanceText = (kilometres: number) =>
  kilometres < 1
    ? `${Math.round(kilometres * 1000)} m`
    : `${kilometres.toFixed(1).replace('.', ',')} km`;

/** The copy that a title's card describes: a free one before a lent one, then the nearest. */
export function bestCopy(entry: CatalogueEntry, from?: Position | null): KeptCopy | undefined {
  const around = inCirculation(entry.copies);
  // Withdrawn copies are the last resort, so the result is undefined only for a title without
  // copies.
  const choice = entry.free.length > 0 ? entry.free : around.length > 0 ? around : entry.copies;
  if (!from) return choice[0];
  // `sort` works in place, so it gets a copy of the array; otherwise the entry's own list would be
  // reordered. Copies at equal distance keep their order.
  return [...choice].sort((a, b) => kilometresTo(a, from) - kilometresTo(b, from))[0];
}

/**
 * Rounds to one decimal: 4, 5 and 5 give 140 / 3 = 46.67, then 47, then 4.7. Without ratings the
 * result is 0, as the division would give NaN.
 */
export const averageRating = ({ ratings }: CatalogueEntry) =>
  ratings.length === 0
    ? 0
    : Math.round((10 * ratings.reduce((sum, rating) => sum + rating, 0)) / ratings.length) / 10;

/** "unknown" is the head office, and null a title that has no copy yet. */
function placeOf(entry: CatalogueEntry, best = bestCopy(entry)): LocationType | null {
  // One copy in circulation at the head office is enough, even if the best copy is with a member.
  // `titlesAtOffice` counts by this same rule, which keeps its figure equal to what the list
  // shows.
  const isAtOffice = inCirculation(entry.copies).some(({ keeper }) => keeper.type === 'unknown');
  return isAtOffice ? 'unknown' : (best?.keeper.type ?? null);
}

/** Counts what the app lists as the head office's books. */
export const titlesAtOffice = (store: Store): number =>
  catalogue(store).filter((entry) => [null, 'unknown'].includes(placeOf(entry))).length;

/**
 * Relay points and the head office are no holders: they give null.
 */
const holderOf = ({ keeper }: KeptCopy) => (keeper.type === 'member' ? keeper : null);

export function bookRecord(entry: CatalogueEntry, member: Account, from?: Position | null): Book {
  const { title, copies, free } = entry;
  // Depends on `from`, so holder, city and place can differ between two requests for the same
  // title.
  const best = bestCopy(entry, from);
  const around = inCirculation(copies);
  // The app tells by `copy_holder_uuid` that the member has a copy, even when another is nearer.
  const own = around.find((copy) => copy.keeper.uuid === member.uuid) ?? best;
  const holder = best && holderOf(best);
  // Without a copy or a position the distance is infinite, and the three distance fields are left
  // out at the end.
  const kilometres = best && from ? kilometresTo(best, from) : Infinity;
  const rating = averageRating(entry);
  // The title's own facts come first, and the computed fields are added to them. The withdrawal
  // fields are filled only when no copy is in circulation: one withdrawn copy among others does
  // not mark the title. `distance_label` keeps the part of the city before " - ", so "A - B" gives
  // "A".
  return {
    ...title,
    is_available: free.length > 0,
    copies_available_count: free.length,
    // A title without copies must not pass for a free one.
    is_borrowed: entry.isLent || copies.length === 0,
    active_borrower_name: entry.isLent ? (best?.borrower?.name ?? null) : null,
    queue_count: entry.queue.length,
    borrow_count: entry.loans.length,
    rating,
    average_rating: rating,
    review_count: entry.ratings.length,
    reviews_count: entry.ratings.length,
    wishlist_count: entry.wishedBy.length,
    in_wishlist: entry.wishedBy.includes(member.id),
    holder_uuid: holder?.uuid ?? null,
    holder_name: holder?.name ?? null,
    copy_holder_uuid: own?.keeper.uuid ?? null,
    copy_holder_name: own?.keeper.uuid ? own.keeper.name : null,
    city: best?.keeper.city ?? null,
    location_type: best?.keeper.type ?? null,
    current_location_type: placeOf(entry, best),
    depot_name: best?.keeper.type === 'depot' ? best.keeper.name : null,
    withdrawal_status: around.length === 0 ? (best?.withdrawal_status ?? null) : null,
    withdrawal_reason: around.length === 0 ? (best?.withdrawal_reason ?? null) : null,
    ...(Number.isFinite(kilometres) && {
      distance: distanceText(kilometres),
      distanceKm: rounded(kilometres),
      distance_label: best?.keeper.city?.split(' - ')[0],
    }),
  };
}

/** One copy as the lists of a place show it. */
export const copyRecord = (copy: KeptCopy): Book => ({
  ...copy.title,
  copy_uuid: copy.uuid,
  condition_state: copy.condition_state,
  is_available: copy.isFree,
  is_borrowed: !!copy.loan,
  active_borrower_name: copy.borrower?.name ?? null,
  holder_uuid: holderOf(copy)?.uuid ?? null,
  holder_name: holderOf(copy)?.name ?? null,
  location_type: copy.keeper.type,
  depot_name: copy.keeper.type === 'depot' ? copy.keeper.name : null,
});

export function nearbyRecord(copy: KeptCopy, from: Position | null): NearbyCopy {
  const { title, keeper, borrower } = copy;
  const place = { name: keeper.name, city: keeper.city };
  // The place goes under either `holder` or `depot`, never both; the head office counts as a
  // holder here. A null `from` passes through `&&` and makes `distanceKm` null.
  return {
    copyUuid: copy.uuid,
    bookUuid: title.uuid,
    title: title.title,
    author: title.author,
    coverUrl: title.cover_url,
    distanceKm: from && rounded(kilometresTo(copy, from)),
    locationType: keeper.type,
    holder: keeper.type === 'depot' ? null : place,
    depot: keeper.type === 'depot' ? place : null,
    isAvailable: copy.isFree,
    borrow: borrower ? { borrowerName: borrower.name } : null,
  };
}

/** A title for its own page, where a member who keeps a copy is named as the holder. */
export function bookPage(entry: CatalogueEntry, member: Account): Book {
  // No position is passed, so the best copy is the first of its group and the page has no distance
  // fields.
  const record = bookRecord(entry, member);
  const around = inCirculation(entry.copies);
  const owned = (around.length > 0 ? around : entry.copies).filter(
    ({ keeper }) => keeper.uuid === member.uuid,
  );
  // A copy that is not lent goes first, because a lent one would leave `holder_uuid` null although
  // the member could hand over another.
  const own = owned.find(({ loan }) => !loan) ?? owned[0];
  const copy = own ?? bestCopy(entry);
  // `holder_name` remains the member's even when the copy is lent. The current name and the city
  // come from `copy.holder` instead of `copy.keeper`: for a lent copy that is the reader, not the
  // lender.
  return {
    ...record,
    // A member whose only copy is lent cannot hand it over: its reader does.
    ...(own && { holder_uuid: own.loan ? null : member.uuid, holder_name: member.name }),
    current_holder_name: copy?.holder.name ?? null,
    city: copy?.holder.city ?? null,
    condition_state: entry.title.condition_state ?? copy?.condition_state ?? null,
    withdrawal_status: record.withdrawal_status && (copy?.withdrawal_status ?? null),
    withdrawal_reason: record.withdrawal_status && (copy?.withdrawal_reason ?? null),
    has_borrowed_returned: entry.loans.some(
      ({ borrowerId, status }) => borrowerId === member.id && status === 'returned',
    ),
  };
}
