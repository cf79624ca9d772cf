import type {
  SentSuiviRow,
  SuiviFigures,
  SuiviKpis,
  SuiviTab,
  SuiviTabCounts,
} from '../../src/api/followUp';
import { DAY } from '../../src/utils/durations';
import { type CatalogueEntry, type KeptCopy, catalogue, isAsked } from '../books/catalogue';
import type { Loan } from '../borrows/borrows';
import { keeperAt } from '../borrows/keeperAt';
import { groupBy } from '../groupBy';
import { accountById } from '../members/accounts';
import type { Store } from '../store';

/** After so many days without an answer a request needs an administrator. */
const REMINDER_DAYS = 5;

export const daysSince = (time: string) => Math.floor((Date.now() - Date.parse(time)) / DAY);
const isWithin = (days: number, time?: string | null) => !!time && daysSince(time) < days;

export interface Request {
  loan: Loan;
  copy: KeptCopy;
  entry: CatalogueEntry;
}

export function requests(store: Store): Request[] {
  const shelf = new Map(
    catalogue(store).flatMap((entry) =>
      entry.copies.map((copy) => [copy.id, { copy, entry }] as const),
    ),
  );
  return store.loans
    .filter((loan) => loan.status === 'cancelled' || isAsked(loan))
    .flatMap((loan) => {
      const found = shelf.get(loan.copyId);
      return found ? { loan, ...found } : [];
    });
}

/** Null while the request needs no administrator. */
export function tabOf({ loan, copy }: Request): SuiviTab | null {
  if (loan.status === 'cancelled') return 'historique';
  if (loan.status !== 'pending') return null;
  if (copy.withdrawal_status) return 'fallback';
  if (loan.holder_unavailable_at) return 'atrier';
  return daysSince(loan.reassigned_at ?? loan.created_at) > REMINDER_DAYS ? 'sansreponse' : null;
}

const statusOf = ({ status, expired_at: expired, rejected_at: rejected }: Loan) =>
  expired ? 'expired' : rejected ? 'rejected' : status;

const endOf = ({ expired_at, rejected_at, created_at }: Loan) =>
  expired_at ?? rejected_at ?? created_at;

function rowOf(store: Store, request: Request): SentSuiviRow {
  const { loan, copy, entry } = request;
  const { title, author, cover_url: coverUrl } = entry.title;
  const holder = keeperAt(store, copy.place);
  const rank = entry.queue.findIndex(({ uuid }) => uuid === loan.uuid) + 1;
  return {
    borrowUuid: loan.uuid,
    status: statusOf(loan),
    ageDays: daysSince(loan.created_at),
    queuePosition: rank || null,
    borrower: { name: accountById(store, loan.borrowerId)?.realName },
    book: { title, author, coverUrl },
    copy: copy.withdrawal_status
      ? null
      : {
          locationType: copy.place.type,
          depotName: copy.place.type === 'depot' ? copy.keeper.name : null,
        },
    holder: {
      name: holder?.realName ?? copy.keeper.name,
      isRelayMember: !!holder?.is_relay_member,
    },
    relayed: !!loan.holder_unavailable_at,
    reason: loan.holder_unavailable_reason ?? null,
    lastReminderAt: loan.request_reminder_at ?? null,
    notes: (loan.admin_notes ?? [])
      .map(({ text, adminId }) => ({ note: text, adminName: accountById(store, adminId)?.name }))
      .reverse(),
  };
}

export function rowsOf(
  store: Store,
  all: Request[],
  tab: string,
  isSought: (text: string) => boolean,
) {
  const found = all.filter((request) => {
    const { title, author } = request.entry.title;
    const borrower = accountById(store, request.loan.borrowerId)?.realName;
    return tabOf(request) === tab && isSought(`${title} ${author} ${borrower}`);
  });
  const ordered = found.sort((a, b) =>
    tab === 'historique'
      ? endOf(b.loan).localeCompare(endOf(a.loan))
      : a.loan.created_at.localeCompare(b.loan.created_at),
  );
  return { ordered, record: (request: Request) => rowOf(store, request) };
}

/** How many open requests each member has to answer. Those to the head office are left out. */
function repartition(store: Store, open: Request[]): SuiviKpis['repartition'] {
  const byKeeper = groupBy(open, ({ copy }) => keeperAt(store, copy.place));
  return [...byKeeper]
    .flatMap(([keeper, { length }]) =>
      keeper
        ? {
            actorId: keeper.id,
            actorUuid: keeper.uuid,
            actorName: keeper.realName,
            isRelayMember: !!keeper.is_relay_member,
            demandes: length,
          }
        : [],
    )
    .sort((a, b) => b.demandes - a.demandes);
}

export function figures(store: Store, all: Request[]): Required<SuiviFigures> {
  const open = all.filter(({ loan }) => isAsked(loan));
  const counts = groupBy(all, tabOf);
  const countOf = (tab: SuiviTab) => counts.get(tab)?.length ?? 0;
  const tabs: SuiviTabCounts = {
    atraiter: countOf('atrier'),
    sansreponse: countOf('sansreponse'),
    fallback: countOf('fallback'),
    historique: countOf('historique'),
  };
  return {
    kpis: {
      demandesActives: open.length,
      indisponibilites: open.filter(({ loan }) => loan.holder_unavailable_at).length,
      enAttente7j: open.filter(({ loan }) => !isWithin(7, loan.created_at)).length,
      expirees30j: all.filter(({ loan }) => isWithin(30, loan.expired_at)).length,
      repartition: repartition(store, open),
    },
    tabs,
    reminderDays: REMINDER_DAYS,
  };
}
