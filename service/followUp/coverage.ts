import type { MapRelay, SuiviCoverage } from '../../src/api/followUp';
import type { Position } from '../../src/api/places';
import { haversineDistance } from '../../src/utils/distance';
import { rounded } from '../books/bookRecords';
import { isAsked } from '../books/catalogue';
import { groupBy } from '../groupBy';
import type { Loan } from '../lending/lending';
import { TOWNS } from '../map/addresses';
import { pinnedPosition } from '../members/accounts';
import type { Account } from '../members/members';
import type { Store } from '../store';
import { handoversIn, holdings } from './holdings';
import type { Request } from './requests';

const DAYS = 90;
/** From so many open requests on, a relay or a zone needs help. */
const SATURATED = 5;
/** A zone with less is only watched. */
const LEAST_SCORE = 4;

/** "Isoraka - Antananarivo" is a district of a town. */
function zoneOf(city: string): { zone: string; ville: string } {
  const [zone = city, ville = zone] = city.split(' - ');
  return { zone, ville };
}

interface Relay extends Omit<MapRelay, 'lat' | 'lng'>, Position {
  kind: 'depot' | 'member';
  name: string;
  stockees: number;
  pending: number;
  inactif: boolean;
}

/** The relays as they are; a relay member who keeps a relay point is met there. */
function relaysOf(store: Store, all: Request[]): Relay[] {
  const keepsPoint = ({ relay_depot_id: own }: Account) =>
    store.relayPoints.some(({ id, is_active }) => is_active && id === own);
  return holdings(store, all)
    .filter(({ place, member }) => place.type === 'depot' || member?.is_relay_member)
    .filter(({ member }) => !member || !keepsPoint(member))
    .map((holding) => {
      const { place, keeper, copies, requests } = holding;
      const active90j = handoversIn(holding, DAYS);
      return {
        ...zoneOf(keeper.city ?? ''),
        lat: keeper.latitude,
        lng: keeper.longitude,
        kind: place.type === 'depot' ? ('depot' as const) : ('member' as const),
        name: keeper.name,
        stockees: copies.length,
        pending: requests.length,
        active90j,
        sature: requests.length >= SATURATED,
        inactif: active90j === 0,
      };
    })
    .filter(({ lat, lng }) => lat && lng);
}

function middle(places: Position[]): Position | null {
  const mean = (values: number[]) => values.reduce((sum, value) => sum + value, 0) / values.length;
  if (places.length === 0) return null;
  return { lat: mean(places.map(({ lat }) => lat)), lng: mean(places.map(({ lng }) => lng)) };
}

/** Where nobody has pinned a place, the town's own position stands for its members'. */
const townAt = (name: string) =>
  middle(
    TOWNS.filter((town) => town.name === name || town.city === name).map((town) => ({
      lat: town.latitude,
      lng: town.longitude,
    })),
  );

const inWindow = ({ created_at, requested_at: asked = created_at }: Loan) =>
  Date.now() - Date.parse(asked) < DAYS * 24 * 3600 * 1000;

/** Where members live and what they ask for, against where the relays are. */
export function coverage(store: Store, all: Request[], radius: number): SuiviCoverage {
  const relays = relaysOf(store, all);
  const titles = new Map(store.titles.map(({ uuid, title }) => [uuid, title]));
  const bookOf = new Map(store.copies.map(({ id, bookUuid }) => [id, titles.get(bookUuid) ?? '']));
  const heldBy = groupBy(store.copies, ({ place }) => (place.type === 'member' ? place.id : 0));
  const loansBy = groupBy(store.loans.filter(inWindow), ({ borrowerId }) => borrowerId);
  const waitingBy = groupBy(all.filter(({ loan }) => isAsked(loan)), ({ loan }) => loan.borrowerId);

  const describe = (city: string, members: Account[]) => {
    const pinned = members.flatMap((member) => pinnedPosition(member) ?? []);
    const position = middle(pinned) ?? townAt(zoneOf(city).zone);
    const near = relays
      .map((relay) => ({
        ...relay,
        distance: position
          ? haversineDistance(position.lat, position.lng, relay.lat, relay.lng)
          : Infinity,
      }))
      .sort((a, b) => a.distance - b.distance);
    const around = near.filter(({ distance }) => distance <= radius);
    const asked = members.flatMap(({ id }) => loansBy.get(id) ?? []);
    const enAttente = members.flatMap(({ id }) => waitingBy.get(id) ?? []).length;
    const nearest = (found = near[0]) =>
      found ? { name: found.name, distanceKm: rounded(found.distance) } : null;
    const score = members.length + 2 * asked.length + enAttente;
    return {
      ...zoneOf(city),
      ...position,
      members,
      relays: around,
      isCovered: around.some(({ inactif }) => !inactif),
      asked,
      membres: members.length,
      membresGeoloc: pinned.length,
      demandes90j: asked.length,
      enAttente,
      windowDays: DAYS,
      score,
      nearest: nearest(),
      nearestActif: nearest(near.find(({ inactif }) => !inactif)),
    };
  };
  type Zone = ReturnType<typeof describe>;

  const candidates = ({ members }: Zone) =>
    members
      .filter((member) => !member.is_relay_member)
      .map(({ id, uuid, name }) => ({ uuid, name, livres: heldBy.get(id)?.length ?? 0 }))
      .sort((a, b) => b.livres - a.livres)
      .slice(0, 2);
  const topBooks = ({ asked }: Zone) =>
    [...groupBy(asked, ({ copyId }) => bookOf.get(copyId))]
      .map(([title, { length }]) => ({ title, n: length }))
      .sort((a, b) => b.n - a.n)
      .slice(0, 3);
  const propose = ({ members: _members, asked: _asked, isCovered: _, relays: around, ...zone }: Zone) => ({
    ...zone,
    priority: zone.score >= 25 ? 'haute' : zone.score >= 12 ? 'moyenne' : 'faible',
    origin: zone.demandes90j === 0 ? 'membres' : 'demande',
    typeReco: zone.score >= 25 ? 'depot' : 'member',
    relaisInactifs: around.length,
    geoQuality:
      zone.membresGeoloc === 0 ? 'inconnue' : zone.membresGeoloc < zone.membres ? 'partielle' : 'bonne',
  });

  const active = store.accounts.filter(({ status, city }) => status === 'active' && city);
  const zones = [...groupBy(active, ({ city }) => city ?? '')]
    .map(([city, members]) => describe(city, members))
    .sort((a, b) => b.score - a.score);
  const covered = zones.filter(({ isCovered }) => isCovered);
  const open = zones.filter(({ isCovered }) => !isCovered);
  const proposals = open
    .filter(({ score }) => score >= LEAST_SCORE)
    .map((zone) => ({ ...propose(zone), candidates: candidates(zone), topBooks: topBooks(zone) }));
  const watch = open.filter(({ score }) => score < LEAST_SCORE);

  const sum = (rows: Zone[], of: (zone: Zone) => number) =>
    rows.reduce((total, zone) => total + of(zone), 0);
  const demand = sum(zones, ({ demandes90j }) => demandes90j);
  const uncovered = sum(open, ({ demandes90j }) => demandes90j);
  const running = relays.filter(({ inactif }) => !inactif);
  const onMap = ({ lat, lng, zone, ville, demandes90j, membres }: Partial<Zone>) => ({
    ...{ lat, lng, zone, ville, demandes90j, membres },
  });
  return {
    kpis: {
      zonesADeployer: proposals.length,
      zonesPresence: proposals.filter(({ origin }) => origin === 'membres').length,
      partHorsCouverturePct: demand > 0 ? Math.round((100 * uncovered) / demand) : 0,
      membresHorsCouverture: sum(open, ({ membres }) => membres),
      depotsActifs: running.filter(({ kind }) => kind === 'depot').length,
      membresRelaisActifs: running.filter(({ kind }) => kind === 'member').length,
      relaisInactifs: relays.length - running.length,
      zonesCouvertes: covered.length,
    },
    windowDays: DAYS,
    coverRadiusKm: radius,
    proposals,
    covered: covered.map(({ zone, demandes90j, enAttente, membres, relays: around }) => ({
      ...{ zone, demandes90j, enAttente, membres },
      sature: enAttente >= SATURATED * around.length,
      relays: around.map(({ kind, name, distance, stockees, pending, inactif }) => ({
        ...{ kind, name, stockees, pending, inactif },
        distanceKm: rounded(distance),
      })),
    })),
    watch: watch.map(({ zone, ville, demandes90j, membres, nearest }) => ({
      ...{ zone, ville, demandes90j, membres, nearest },
    })),
    map: {
      relays,
      zones: [
        ...covered.map((zone) => ({ ...onMap(zone), kind: 'covered' })),
        ...proposals.map(({ priority, origin, relaisInactifs, ...zone }) => ({
          ...onMap(zone),
          ...{ kind: 'proposal', priority, origin, relaisInactifs },
        })),
        ...watch.map((zone) => ({ ...onMap(zone), kind: 'watch' })),
      ],
    },
  };
}
