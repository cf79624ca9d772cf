import { DAY } from '../../src/utils/durations';
import type { Place } from '../books/books';
import {
  type Keeper,
  type KeptCopy,
  inCirculation,
  isAsked,
  keepers,
  keptCopies,
  tookPlace,
} from '../books/catalogue';
import type { Loan } from '../borrows/borrows';
import { groupBy } from '../groupBy';
import type { Account } from '../members/members';
import type { Store } from '../store';
import type { Request } from './requests';

export interface Holding {
  key: string;
  place: Place;
  keeper: Keeper;
  /** The member who lives there, when the place is a home. */
  member: Account | undefined;
  copies: KeptCopy[];
  requests: Request[];
  loans: Loan[];
}

const keyOf = (place: Place) =>
  place.type === 'unknown' ? place.type : `${place.type}-${place.id}`;

/** Every active relay point, the head office, and the members who hold books or are relays. */
export function holdings(store: Store, all: Request[]): Holding[] {
  const copies = groupBy(inCirculation(keptCopies(store)), ({ place }) => keyOf(place));
  const requests = groupBy(
    all.filter(({ loan, copy }) => isAsked(loan) && !copy.withdrawal_status),
    ({ copy }) => keyOf(copy.place),
  );
  const placeOf = new Map(store.copies.map(({ id, place }) => [id, keyOf(place)]));
  const loans = groupBy(store.loans.filter(tookPlace), ({ copyId }) => placeOf.get(copyId));
  const keeperOf = keepers(store);
  const holding = (place: Place, member?: Account): Holding => {
    const key = keyOf(place);
    return {
      key,
      place,
      keeper: keeperOf(place),
      member,
      copies: copies.get(key) ?? [],
      requests: requests.get(key) ?? [],
      loans: loans.get(key) ?? [],
    };
  };
  const members = store.accounts
    .filter(({ status }) => status === 'active')
    .map((account) => holding({ type: 'member', id: account.id }, account))
    .filter(({ member, copies: held }) => member?.is_relay_member || held.length > 0);
  return [
    ...store.relayPoints
      .filter((point) => point.is_active)
      .map(({ id }) => holding({ type: 'depot', id })),
    ...members,
    holding({ type: 'unknown' }),
  ];
}

export const handoversIn = ({ loans }: Holding, days: number) => {
  const since = new Date(Date.now() - days * DAY).toISOString();
  return loans
    .flatMap(({ created_at, returned_at }) => [created_at, returned_at])
    .filter((time) => time && time > since).length;
};
