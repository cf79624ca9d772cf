import { api, type Pagination } from './client/api';
import { changing } from './client/changing';
import { path, withQuery } from './client/path';

export type Count = number | null;

export const countOf = (count: Count | undefined): number => count ?? 0;

export type SuiviTab = 'atrier' | 'sansreponse' | 'fallback' | 'historique';

/** How many open requests wait for a member's answer. */
export interface SuiviRepartitionEntry {
  actorId?: number | string;
  actorUuid?: string | null;
  actorName?: string | null;
  isRelayMember?: boolean;
  demandes?: Count;
}

export interface SuiviKpis {
  demandesActives?: Count;
  indisponibilites?: Count;
  enAttente7j?: Count;
  expirees30j?: Count;
  repartition?: SuiviRepartitionEntry[];
}

export interface SuiviTabCounts {
  atraiter?: number;
  sansreponse?: number;
  fallback?: number;
  historique?: number;
}

export interface SuiviFigures {
  kpis?: SuiviKpis;
  tabs?: SuiviTabCounts;
  /** After so many days without an answer, a request needs an administrator. */
  reminderDays?: number;
}

export interface SuiviRow {
  borrowUuid: string | null;
  status: string | null;
  ageDays: number | null;
  queuePosition: number | null;
  borrower: { name?: string | null };
  book: {
    title?: string | null;
    author?: string | null;
    coverUrl?: string | null;
    coverExternal?: string | null;
  };
  copy: { locationType?: string | null; depotName?: string | null } | null;
  holder: { name?: string | null; isRelayMember?: boolean };
  /** The holder has left the request to the administrators. */
  relayed: boolean;
  reason: string | null;
  lastReminderAt: string | null;
  /** The latest first. */
  notes: { note?: string | null; adminName?: string | null }[];
}

/** As the service sends it: some fields come in snake_case. */
export type SentSuiviRow = Partial<SuiviRow> & {
  borrow_uuid?: string | null;
  age_days?: number | null;
  queue_position?: number | null;
  holder_unavailable_at?: string | null;
  holder_unavailable_reason?: string | null;
  request_reminder_at?: string | null;
};

export function normRow(sent: SentSuiviRow | null | undefined): SuiviRow {
  const row = sent ?? {};
  return {
    borrowUuid: row.borrowUuid ?? row.borrow_uuid ?? null,
    status: row.status ?? null,
    ageDays: row.ageDays ?? row.age_days ?? null,
    queuePosition: row.queuePosition ?? row.queue_position ?? null,
    borrower: row.borrower || {},
    book: row.book || {},
    copy: row.copy || null,
    holder: row.holder || {},
    relayed: !!(row.relayed ?? row.holder_unavailable_at),
    reason: row.reason ?? row.holder_unavailable_reason ?? null,
    lastReminderAt: row.lastReminderAt ?? row.request_reminder_at ?? null,
    notes: Array.isArray(row.notes) ? row.notes : [],
  };
}

export interface SuiviActor {
  actorKey?: string;
  actorId?: number | string | null;
  actorUuid?: string | null;
  actorName?: string | null;
  actorKind?: 'depot' | 'member' | (string & {});
  isRelayMember?: boolean;
  actorCity?: string | null;
  congestion?: boolean;
  congestionScore?: Count;
  stockees?: Count;
  stockeesDispo?: Count;
  verrouillees?: Count;
  demandesEnAttente?: Count;
  relayees?: Count;
  sansReponse?: Count;
  transferts30j?: Count;
  reactiviteMedianeJ?: Count;
  plusAncienneJ?: Count;
}

interface NearRelay {
  name?: string | null;
  distanceKm?: Count;
}

/** A place where a relay is missing. */
export interface CoverageProposal {
  zone?: string | null;
  ville?: string | null;
  priority?: 'haute' | 'moyenne' | (string & {}) | null;
  /** "membres": members live there; else books are asked for. */
  origin?: string | null;
  /** "depot": a relay point; else a relay member. */
  typeReco?: string | null;
  relaisInactifs?: Count;
  score?: Count;
  /** Of the members' positions: "inconnue", "partielle", or good. */
  geoQuality?: string | null;
  membres?: Count;
  membresGeoloc?: Count;
  demandes90j?: Count;
  enAttente?: Count;
  windowDays?: number;
  nearest?: NearRelay | null;
  nearestActif?: NearRelay | null;
  candidates?: { uuid?: string | null; name?: string | null; livres?: Count }[];
  topBooks?: { title?: string | null; n?: Count }[];
}

export interface CoveredZone {
  zone?: string | null;
  demandes90j?: Count;
  enAttente?: Count;
  membres?: Count;
  /** More relays are needed. */
  sature?: boolean;
  relays?: (NearRelay & {
    kind?: string;
    stockees?: Count;
    pending?: Count;
    inactif?: boolean;
  })[];
}

export interface WatchZone {
  zone?: string | null;
  ville?: string | null;
  demandes90j?: Count;
  membres?: Count;
  nearest?: NearRelay | null;
}

export interface MapRelay {
  lat?: Count;
  lng?: Count;
  kind?: string;
  name?: string | null;
  ville?: string | null;
  zone?: string | null;
  stockees?: Count;
  pending?: Count;
  active90j?: Count;
  sature?: boolean;
  /** Without a hand-over for 90 days: such a relay covers no zone. */
  inactif?: boolean;
}

export interface MapZone {
  lat?: Count;
  lng?: Count;
  kind?: 'covered' | 'proposal' | 'watch' | (string & {});
  zone?: string | null;
  ville?: string | null;
  demandes90j?: Count;
  membres?: Count;
  priority?: string | null;
  origin?: string | null;
  relaisInactifs?: Count;
}

export interface SuiviCoverage {
  kpis?: {
    zonesADeployer?: Count;
    zonesPresence?: Count;
    partHorsCouverturePct?: Count;
    membresHorsCouverture?: Count;
    depotsActifs?: Count;
    membresRelaisActifs?: Count;
    relaisInactifs?: Count;
    zonesCouvertes?: Count;
  };
  windowDays?: number;
  coverRadiusKm?: Count;
  proposals?: CoverageProposal[];
  covered?: CoveredZone[];
  watch?: WatchZone[];
  map?: { relays?: MapRelay[]; zones?: MapZone[] };
}

export type SuiviDecision = 'reassign' | 'close' | 'note';

const PAGE = '/api/admin/borrows/suivi';
const change = changing('loans');

interface RequestQuery {
  tab: SuiviTab;
  page: number;
  limit: number;
  q: string;
}

export const followUp = {
  requests: (query: RequestQuery) =>
    api.get<SuiviFigures & { rows?: SentSuiviRow[]; pagination?: Pagination }>(
      withQuery(PAGE, { view: 'requests', ...query }),
    ),
  actors: () =>
    api.get<SuiviFigures & { actors?: SuiviActor[] }>(withQuery(PAGE, { view: 'actors' })),
  coverage: (radius: number) =>
    api.get<SuiviFigures & { coverage?: SuiviCoverage }>(
      withQuery(PAGE, { view: 'coverage', radius }),
    ),
  remind: (uuid: string) => change.post(path`/api/admin/borrows/${uuid}/relance`),
  decide: (uuid: string, decision: SuiviDecision, note: string) =>
    change.post(path`/api/admin/borrows/${uuid}/${decision}`, note ? { note } : {}, {
      isNew: decision !== 'close',
    }),
};
