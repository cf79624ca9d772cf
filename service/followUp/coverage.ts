import type { CoverageProposal, CoveredZone, SuiviCoverage } from '../../src/api/followUp';
import { rounded } from '../books/bookRecords';
import { copiesAt, keptCopies } from '../books/catalogue';
import { groupBy } from '../groupBy';
import type { Store } from '../store';
import { SATURATED, relaysOf } from './relays';
import type { Request } from './requests';
import { type Zone, zonesOf } from './zones';

const DAYS = 90;
/** The lowest scores for proposals of low, medium and high priority. */
const SCORES = { proposed: 4, soon: 12, urgent: 25 };
const CANDIDATES = 2;
const TITLES = 3;

function candidates(store: Store, { members }: Zone): CoverageProposal['candidates'] {
  const copies = keptCopies(store);
  const heldBy = ({ id }: { id: number }) => copiesAt(copies, { type: 'member', id }).length;
  return members
    .filter((member) => !member.is_relay_member)
    .map((member) => ({ uuid: member.uuid, name: member.name, livres: heldBy(member) }))
    .sort((a, b) => b.livres - a.livres)
    .slice(0, CANDIDATES);
}

function topBooks(store: Store, { asked }: Zone): CoverageProposal['topBooks'] {
  const bookOf = new Map(store.copies.map(({ id, bookUuid }) => [id, bookUuid]));
  return [...groupBy(asked, ({ copyId }) => bookOf.get(copyId))]
    .map(([bookUuid, { length }]) => ({
      title: store.titles.find(({ uuid }) => uuid === bookUuid)?.title,
      n: length,
    }))
    .sort((a, b) => b.n - a.n)
    .slice(0, TITLES);
}

function proposalFor(store: Store, zone: Zone) {
  const { facts, score, located, around, nearest, nearestActif } = zone;
  const isUrgent = score >= SCORES.urgent;
  return {
    ...facts,
    score,
    priority: isUrgent ? 'haute' : score >= SCORES.soon ? 'moyenne' : 'faible',
    origin: facts.demandes90j === 0 ? 'membres' : 'demande',
    typeReco: isUrgent ? 'depot' : 'member',
    relaisInactifs: around.length,
    geoQuality: located === 0 ? 'inconnue' : located < facts.membres ? 'partielle' : 'bonne',
    membresGeoloc: located,
    windowDays: DAYS,
    nearest,
    nearestActif,
    candidates: candidates(store, zone),
    topBooks: topBooks(store, zone),
  } satisfies CoverageProposal;
}

const coveredRecord = ({ facts, around }: Zone): CoveredZone => ({
  ...facts,
  sature: facts.enAttente >= SATURATED * around.length,
  relays: around.map(({ distance, ...relay }) => ({ ...relay, distanceKm: rounded(distance) })),
});

const sum = (zones: Zone[], name: 'membres' | 'demandes90j') =>
  zones.reduce((total, { facts }) => total + facts[name], 0);

/** Where members live and what they ask for, against where the relays are. */
export function coverage(store: Store, all: Request[], radius: number): SuiviCoverage {
  const relays = relaysOf(store, all, DAYS);
  const zones = zonesOf(store, all, relays, radius, DAYS);
  const covered = zones.filter(({ isCovered }) => isCovered);
  const open = zones.filter(({ isCovered }) => !isCovered);
  const isProposed = ({ score }: Zone) => score >= SCORES.proposed;
  const proposals = open.filter(isProposed).map((zone) => proposalFor(store, zone));
  const watched = open.filter((zone) => !isProposed(zone));

  const running = relays.filter(({ inactif }) => !inactif);
  const demand = sum(zones, 'demandes90j');
  return {
    kpis: {
      zonesADeployer: proposals.length,
      zonesPresence: proposals.filter(({ origin }) => origin === 'membres').length,
      partHorsCouverturePct: demand && Math.round((100 * sum(open, 'demandes90j')) / demand),
      membresHorsCouverture: sum(open, 'membres'),
      depotsActifs: running.filter(({ kind }) => kind === 'depot').length,
      membresRelaisActifs: running.filter(({ kind }) => kind === 'member').length,
      relaisInactifs: relays.length - running.length,
      zonesCouvertes: covered.length,
    },
    windowDays: DAYS,
    coverRadiusKm: radius,
    proposals,
    covered: covered.map(coveredRecord),
    watch: watched.map(({ facts, nearest }) => ({ ...facts, nearest })),
    map: {
      relays,
      zones: [
        ...covered.map(({ facts }) => ({ ...facts, kind: 'covered' })),
        ...proposals.map((proposal) => ({ ...proposal, kind: 'proposal' })),
        ...watched.map(({ facts }) => ({ ...facts, kind: 'watch' })),
      ],
    },
  };
}
