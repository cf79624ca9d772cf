import type { Context } from 'hono';

import type { LocationType, QueueRow } from '../../src/api/books';
import type { Loan, LoanStatus, Reservation } from '../borrows/borrows';
import { groupBy } from '../groupBy';
import { stop } from '../http';
import { hidesHome, homeOf } from '../members/homes';
import type { Account } from '../members/members';
import { isInService } from '../relayPoints/inService';
import type { MemberEnv } from '../signedIn';
import type { Store } from '../store';
import { copiesUnderWay } from '../transfers/copiesUnderWay';
import type { Copy, Place, Title } from './books';

/** A place that keeps copies (a member's home, a relay point, the head office) as members see it. */
export interface Keeper {
  type: LocationType;
  uuid: string | null;
  name: string;
  city: string | null;
  latitude: number;
  longitude: number;
  /** Whether members can get books there. Of a closed place they see only the name. */
  isOpen: boolean;
}

/** A copy with its state now, put together from all tables. */
export interface KeptCopy extends Copy {
  title: Title;
  keeper: Keeper;
  /** The borrower while the copy is lent, otherwise the same as `keeper`. */
  holder: Keeper;
  loan: Loan | undefined;
  borrower: Account | undefined;
  /** It is neither lent nor withdrawn nor on its way, so its keeper can hand it over. */
  isThere: boolean;
  /** The account id of the member whose turn it is to get the copy. */
  keptFor: number | undefined;
  isFree: boolean;
}

/** A place in a title's queue: a request for one copy, or a reservation of any. */
export type Waiting = Pick<
  Reservation,
  'id' | 'uuid' | 'memberId' | 'copyId' | 'created_at' | 'expires_at'
> &
  Pick<Loan, 'holder_unavailable_at'> & { status: QueueRow['status'] };

export interface CatalogueEntry {
  title: Title;
  copies: KeptCopy[];
  free: KeptCopy[];
  /** There are copies in circulation, but none is free. */
  isLent: boolean;
  /** Running and ended loans, without requests. */
  loans: Loan[];
  queue: Waiting[];
  ratings: number[];
  wishedBy: number[];
}

const ASKED: LoanStatus[] = ['pending', 'accepted'];

export const isHandedOver = (loan: Loan): loan is Loan & { status: 'active' } =>
  loan.status === 'active';
export const isAsked = ({ status }: Loan) => ASKED.includes(status);
export const isOngoing = (loan: Loan) => isHandedOver(loan) || isAsked(loan);
/** The borrower has the book or had it: the loan is no request. */
export const tookPlace = (loan: Loan) => isHandedOver(loan) || loan.status === 'returned';

/** NaN without a position: distances are NaN then, and never within any radius. */
const degrees = (value?: number | string | null) => parseFloat(String(value));

export const HEAD_OFFICE = 'Siège Tezi Varandel';

/** Finds the keeper of a place. It hides from `reader` what members keep private. */
export function keepers(store: Store, reader?: Account): (place: Place) => Keeper {
  const known = new Map<string, Keeper>();
  const add = (
    key: string,
    { type, uuid, isOpen }: Pick<Keeper, 'type' | 'uuid' | 'isOpen'>,
    record: Pick<Partial<Account>, 'name' | 'city' | 'latitude' | 'longitude'>,
  ) =>
    known.set(key, {
      type,
      uuid,
      isOpen,
      name: record.name ?? '',
      city: record.city ?? null,
      latitude: degrees(record.latitude),
      longitude: degrees(record.longitude),
    });
  store.accounts.forEach((account) => {
    const { id, uuid, name, status } = account;
    const isOpen = status === 'active';
    const isShown = isOpen && !hidesHome(store, account, reader);
    const home = isShown ? homeOf(store, account) : null;
    const shown = {
      name,
      city: isShown ? account.city : null,
      latitude: home?.lat,
      longitude: home?.lng,
    };
    add(`member${id}`, { type: 'member', uuid, isOpen }, shown);
  });
  store.relayPoints.forEach((point) => {
    const { id, uuid, name } = point;
    const isOpen = isInService(store, point);
    add(`depot${id}`, { type: 'depot', uuid, isOpen }, isOpen ? point : { name });
  });
  const { latitude, longitude } = store.organization;
  const office = { name: HEAD_OFFICE, city: 'Antananarivo', latitude, longitude };
  add('unknown', { type: 'unknown', uuid: null, isOpen: true }, office);
  return (place) => {
    const key = place.type === 'unknown' ? place.type : place.type + place.id;
    return known.get(key) ?? (known.get('unknown') as Keeper);
  };
}

/**
 * By a copy's id, the member for whom it is kept: from the moment the member's turn comes until the book is handed
 * over or given up.
 */
export const keptFor = (store: Store) =>
  new Map([
    ...store.reservations
      .filter(({ status }) => status === 'confirmed')
      .map(({ copyId, memberId }) => [copyId, memberId] as const),
    ...store.loans
      .filter((loan) => loan.status === 'accepted' || (loan.isKept && isAsked(loan)))
      .map(({ copyId, borrowerId }) => [copyId, borrowerId] as const),
  ]);

/** Every copy with its state. All screens learn from here where books are and whether they are free. */
export function keptCopies(store: Store, reader?: Account): KeptCopy[] {
  const titles = new Map(store.titles.map((title) => [title.uuid, title]));
  const running = new Map(store.loans.filter(isHandedOver).map((loan) => [loan.copyId, loan]));
  const accounts = new Map(store.accounts.map((account) => [account.id, account]));
  const keeperOf = keepers(store, reader);
  const turns = keptFor(store);
  const underWay = copiesUnderWay(store);
  return store.copies.map((copy) => {
    const loan = running.get(copy.id);
    const keeper = keeperOf(copy.place);
    const isThere = !loan && !copy.withdrawal_status && !underWay.has(copy.id);
    return {
      title: titles.get(copy.bookUuid) as Title,
      keeper,
      holder: keeperOf(loan ? { type: 'member', id: loan.borrowerId } : copy.place),
      loan,
      borrower: loan && accounts.get(loan.borrowerId),
      isThere,
      keptFor: turns.get(copy.id),
      isFree: isThere && keeper.isOpen && !turns.has(copy.id),
      // Last: Node.js takes a hundred times longer to spread an object before other fields.
      ...copy,
    };
  });
}

/** Leaves out lost, damaged and withdrawn copies. Lent ones stay. */
export const inCirculation = (copies: KeptCopy[]) =>
  copies.filter((copy) => !copy.withdrawal_status);

export const copiesAt = (copies: KeptCopy[], place: Place) =>
  inCirculation(copies).filter(
    (copy) =>
      copy.place.type === place.type &&
      (copy.place.type === 'unknown' || place.type === 'unknown' || copy.place.id === place.id),
  );

const isQueued = <Row extends { status: string }>(
  row: Row,
): row is Row & { status: QueueRow['status'] } =>
  ['pending', 'accepted', 'waiting', 'confirmed'].includes(row.status);

function queueOf(loans: Loan[], reservations: Reservation[]): Waiting[] {
  const requests = loans.filter(isAsked).map((loan) => ({
    memberId: loan.borrowerId,
    expires_at: null,
    ...loan,
    // With "pending", the app would tell the member to wait for news, and they would miss their turn.
    ...(loan.isKept && { status: 'accepted' as const }),
  }));
  return [...requests, ...reservations]
    .filter(isQueued)
    .sort((a, b) => a.created_at.localeCompare(b.created_at));
}

export function catalogue(store: Store, reader?: Account): CatalogueEntry[] {
  const copies = groupBy(keptCopies(store, reader), (copy) => copy.bookUuid);
  const bookOf = new Map(store.copies.map((copy) => [copy.id, copy.bookUuid]));
  const loans = groupBy(store.loans, (loan) => bookOf.get(loan.copyId));
  const reservations = groupBy(store.reservations, (row) => row.bookUuid);
  const reviews = groupBy(store.reviews, (row) => row.bookUuid);
  const wishes = groupBy(store.wishes, (row) => row.bookUuid);
  const active = new Set(
    store.accounts.filter(({ status }) => status === 'active').map(({ id }) => id),
  );
  return store.titles.map((title) => {
    const own = copies.get(title.uuid) ?? [];
    const free = own.filter((copy) => copy.isFree);
    const history = loans.get(title.uuid) ?? [];
    return {
      title,
      copies: own,
      free,
      isLent: free.length === 0 && inCirculation(own).length > 0,
      loans: history.filter(tookPlace),
      // Suspended members are passed over, and find their place again afterwards.
      queue: queueOf(history, reservations.get(title.uuid) ?? []).filter((row) =>
        active.has(row.memberId),
      ),
      ratings: (reviews.get(title.uuid) ?? []).flatMap(({ rating }) => rating ?? []),
      wishedBy: (wishes.get(title.uuid) ?? []).map(({ memberId }) => memberId),
    };
  });
}

export const entryWith = (store: Store, { bookUuid }: Copy) =>
  catalogue(store).find(({ title }) => title.uuid === bookUuid) as CatalogueEntry;

export function entryOf(c: Context<MemberEnv>): CatalogueEntry {
  const uuid = c.req.param('uuid');
  const entry = catalogue(c.var.store, c.var.member).find(({ title }) => title.uuid === uuid);
  return entry ?? stop(c, 404, 'Livre introuvable.');
}
