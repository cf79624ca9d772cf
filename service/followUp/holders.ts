import type { SuiviActor } from '../../src/api/followUp';
import { DAY } from '../../src/utils/durations';
import type { Store } from '../store';
import { type Holding, handoversIn, holdings } from './holdings';
import { type Request, daysSince, tabOf } from './requests';

const CONGESTED = 6;

function median(values: number[]): number | null {
  const sorted = [...values].sort((a, b) => a - b);
  return sorted[Math.floor(sorted.length / 2)] ?? null;
}

/** From the request to the hand-over, in days. */
const reactivity = ({ loans }: Holding) =>
  median(
    loans.flatMap(({ created_at: handedOver, requested_at: asked }) =>
      asked ? Math.round((Date.parse(handedOver) - Date.parse(asked)) / DAY) : [],
    ),
  );

function actorOf(holding: Holding) {
  const { key, place, keeper, member, copies, requests } = holding;
  const inTab = (tab: string) => requests.filter((request) => tabOf(request) === tab).length;
  const relayees = inTab('atrier');
  const sansReponse = inTab('sansreponse');
  const score = requests.length + 2 * (relayees + sansReponse);
  const ages = requests.map(({ loan }) => daysSince(loan.created_at));
  return {
    actorKey: key,
    actorId: place.type === 'unknown' ? null : place.id,
    actorUuid: member?.uuid ?? null,
    actorName: member?.realName ?? keeper.name,
    actorKind: place.type,
    isRelayMember: !!member?.is_relay_member,
    actorCity: member?.city ?? keeper.city,
    congestion: score >= CONGESTED,
    congestionScore: score,
    stockees: copies.length,
    stockeesDispo: copies.filter(({ isFree }) => isFree).length,
    // Neither free nor lent: kept for a member, or on their way to another place.
    verrouillees: copies.filter(({ isFree, loan }) => !isFree && !loan).length,
    demandesEnAttente: requests.length,
    relayees,
    sansReponse,
    transferts30j: handoversIn(holding, 30),
    reactiviteMedianeJ: reactivity(holding),
    plusAncienneJ: ages.length > 0 ? Math.max(...ages) : null,
  } satisfies SuiviActor;
}

export const holders = (store: Store, all: Request[]): SuiviActor[] =>
  holdings(store, all)
    .map(actorOf)
    .sort((a, b) => b.congestionScore - a.congestionScore || b.stockees - a.stockees);
