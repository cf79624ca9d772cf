import type { LocationType } from '../src/api/books';
import { groupBy } from './groupBy';
import type { Store } from './store';
import type { Account, Copy, Loan, LoanStatus, Place, Title } from './tables';

/** Whoever keeps copies, under the name that members see. */
export interface Keeper {
  type: LocationType;
  /** The member's or the relay point's. */
  uuid: string | null;
  name: string;
  city: string | null;
  latitude: number;
  longitude: number;
}

/** A copy with all that the tables say of it now. */
export interface KeptCopy extends Copy {
  title: Title;
  keeper: Keeper;
  loan: Loan | undefined;
  borrower: Account | undefined;
  isFree: boolean;
}

/** A title with its copies and what members made of it. */
export interface CatalogueEntry {
  title: Title;
  copies: KeptCopy[];
  free: KeptCopy[];
  /** Lent out to the last copy; a title without a copy in circulation is neither free nor lent. */
  isLent: boolean;
  exchanges: number;
  inQueue: number;
  ratings: number[];
  wishedBy: number[];
}

const HANDED_OVER: LoanStatus[] = ['active', 'overdue', 'relay_pending', 'return_pending'];
const ASKED: LoanStatus[] = ['pending', 'accepted'];

export const isHandedOver = ({ status }: Loan) => HANDED_OVER.includes(status);
/** Requests count too: they take up the member's quota. */
export const isOpen = (loan: Loan) => isHandedOver(loan) || ASKED.includes(loan.status);

/** No position gives NaN, which is near to nothing. */
const degrees = (value?: number | string | null) => parseFloat(String(value));

function keepers(store: Store): (place: Place) => Keeper {
  const known = new Map<string, Keeper>();
  const add = (key: string, type: LocationType, uuid: string | null, record: Partial<Account>) =>
    known.set(key, {
      type,
      uuid,
      name: record.name ?? '',
      city: record.city ?? null,
      latitude: degrees(record.latitude),
      longitude: degrees(record.longitude),
    });
  store.accounts.forEach((account) => add(`member${account.id}`, 'member', account.uuid, account));
  store.relayPoints.forEach(({ id, uuid, name, city, latitude, longitude }) =>
    add(`depot${id}`, 'depot', uuid, { name, city, latitude, longitude }),
  );
  const { latitude, longitude } = store.organization;
  const office = { name: 'Siège Tezi Varandel', city: 'Antananarivo', latitude, longitude };
  add('unknown', 'unknown', null, office);
  return (place) => {
    const key = place.type === 'unknown' ? place.type : place.type + place.id;
    return known.get(key) ?? (known.get('unknown') as Keeper);
  };
}

/** Every copy. All that any screen says of where books are and whether they are free starts here. */
export function keptCopies(store: Store): KeptCopy[] {
  const titles = new Map(store.titles.map((title) => [title.uuid, title]));
  const running = new Map(store.loans.filter(isHandedOver).map((loan) => [loan.copyId, loan]));
  const accounts = new Map(store.accounts.map((account) => [account.id, account]));
  const keeperOf = keepers(store);
  return store.copies.map((copy) => {
    const loan = running.get(copy.id);
    return {
      title: titles.get(copy.bookUuid) as Title,
      keeper: keeperOf(copy.place),
      loan,
      borrower: loan && accounts.get(loan.borrowerId),
      isFree: !loan && !copy.withdrawal_status,
      // Last: Node.js takes a hundred times longer to spread an object before other fields.
      ...copy,
    };
  });
}

/** What a place holds, lent copies too. Lost, damaged and withdrawn ones are nowhere to be found. */
export const inCirculation = (copies: KeptCopy[]) =>
  copies.filter((copy) => !copy.withdrawal_status);

export const copiesAt = (copies: KeptCopy[], place: Place) =>
  inCirculation(copies).filter(
    (copy) =>
      copy.place.type === place.type &&
      (copy.place.type === 'unknown' || place.type === 'unknown' || copy.place.id === place.id),
  );

export function catalogue(store: Store): CatalogueEntry[] {
  const copies = groupBy(keptCopies(store), (copy) => copy.bookUuid);
  const bookOf = new Map(store.copies.map((copy) => [copy.id, copy.bookUuid]));
  const loans = groupBy(store.loans, (loan) => bookOf.get(loan.copyId));
  const reservations = groupBy(store.reservations, (row) => row.bookUuid);
  const ratings = groupBy(store.ratings, (row) => row.bookUuid);
  const wishes = groupBy(store.wishes, (row) => row.bookUuid);
  return store.titles.map((title) => {
    const own = copies.get(title.uuid) ?? [];
    const free = own.filter((copy) => copy.isFree);
    const history = loans.get(title.uuid) ?? [];
    const waiting = reservations.get(title.uuid) ?? [];
    return {
      title,
      copies: own,
      free,
      isLent: free.length === 0 && inCirculation(own).length > 0,
      exchanges: history.filter(({ status }) => status === 'returned').length,
      inQueue:
        history.filter(({ status }) => ASKED.includes(status)).length +
        waiting.filter(({ status }) => ['waiting', 'confirmed'].includes(status)).length,
      ratings: (ratings.get(title.uuid) ?? []).map(({ rating }) => rating),
      wishedBy: (wishes.get(title.uuid) ?? []).map(({ memberId }) => memberId),
    };
  });
}
