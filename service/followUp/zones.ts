/*
 * Groups active members by city label and measures, for each group, its requests and the relays
 * near it. The lookups by borrower are built once in surveyor, and the function it returns then
 * runs per city. Zones come out with the highest score first.
 */
import { haversineDistance, pinnedPosition } from '../../src/utils/positions';
import { rounded } from '../books/bookRecords';
import { isAsked } from '../books/catalogue';
import type { Loan } from '../borrows/borrows';
import { groupBy } from '../groupBy';
import type { Account } from '../members/members';
import type { Store } from '../store';
import type { Relay } from './relays';
import { type Request, daysSince } from './requests';
import { middle, townAt, zoneOf } from './towns';

/** A town or a district, with what its members ask for and the relays around it. */
export type Zone = ReturnType<ReturnType<typeof surveyor>>;

function surveyor(store: Store, all: Request[], relays: Relay[], radius: number, days: number) {
  // A loan without its own request time is dated by its creation.
  const isRecent = ({ created_at, requested_at: asked = created_at }: Loan) =>
    daysSince(asked) < days;
  const askedBy = groupBy(store.loans.filter(isRecent), ({ borrowerId }) => borrowerId);
  const waitingFor = groupBy(
    all.filter(({ loan }) => isAsked(loan)),
    ({ loan }) => loan.borrowerId,
  );

  return (city: string, members: Account[]) => {
    const pinned = members.flatMap((member) => pinnedPosition(member) ?? []);
    // The mean of the members' pins wins; the known town is used only when nobody has a pin. With
    // neither, `at` is null and the relays get an infinite distance, so none falls within a finite
    // radius.
    const at = middle(pinned) ?? townAt(zoneOf(city).zone);
    const byDistance = relays
      .map((relay) => ({
        ...relay,
        distance: at ? haversineDistance(at.lat, at.lng, relay.lat, relay.lng) : Infinity,
      }))
      .sort((a, b) => a.distance - b.distance);
    const near = (relay = byDistance[0]) =>
      relay ? { name: relay.name, distanceKm: rounded(relay.distance) } : null;
    const around = byDistance.filter(({ distance }) => distance <= radius);
    const asked = members.flatMap(({ id }) => askedBy.get(id) ?? []);
    const waiting = members.flatMap(({ id }) => waitingFor.get(id) ?? []);
    return {
      members,
      asked,
      around,
      isCovered: around.some(({ inactif }) => !inactif),
      score: members.length + 2 * asked.length + waiting.length,
      nearest: near(),
      nearestActif: near(byDistance.find(({ inactif }) => !inactif)),
      located: pinned.length,
      /** Sent for every zone, in the lists and on the map. */
      facts: {
        ...zoneOf(city),
        ...at,
        membres: members.length,
        demandes90j: asked.length,
        enAttente: waiting.length,
      },
    };
  };
}

export function zonesOf(
  store: Store,
  all: Request[],
  relays: Relay[],
  radius: number,
  days: number,
): Zone[] {
  const survey = surveyor(store, all, relays, radius, days);
  // Accounts without a city are left out, so the fallback in the grouping only satisfies the type.
  const active = store.accounts.filter(({ status, city }) => status === 'active' && city);
  return [...groupBy(active, ({ city }) => city ?? '')]
    .map(([city, members]) => survey(city, members))
    .sort((a, b) => b.score - a.score);
}
