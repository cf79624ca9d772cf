import {
  type CatalogueEntry,
  type KeptCopy,
  inCirculation,
  isHandedOver,
} from '../books/catalogue';
import { limitsOf } from '../members/accounts';
import type { Account } from '../members/members';
import type { Store } from '../store';

export const BORROW_REFUSALS = {
  BORROWS_PAUSED:
    "Les nouveaux emprunts sont temporairement suspendus par l'administration. " +
    'Veuillez réessayer plus tard.',
  ALREADY_REQUESTED: 'Vous avez déjà une demande active pour ce livre.',
  QUOTA_REACHED: "Quota d'emprunts atteint. Retournez un livre avant d'en emprunter un nouveau.",
  COPY_NOT_FOUND: 'Exemplaire introuvable.',
  COPY_BOOK_MISMATCH: "Cet exemplaire n'est pas de ce livre.",
  COPY_WITHDRAWN: 'Cet exemplaire a été retiré.',
  COPY_UNAVAILABLE: "Cet exemplaire n'est plus disponible.",
  NO_HOLDER: 'Aucun détenteur défini pour ce livre.',
  BOOK_UNAVAILABLE: 'Aucun exemplaire disponible pour ce livre.',
};

export const hasAsked = ({ copies, queue }: CatalogueEntry, member: Account) =>
  queue.some(({ memberId }) => memberId === member.id) ||
  copies.some(({ borrower }) => borrower === member);

export const isPaused = (store: Store) =>
  store.flags.some(({ flagKey, isEnabled }) => flagKey === 'borrows_paused' && isEnabled);

export const isAtLimit = (store: Store, member: Account) =>
  store.loans.filter((loan) => loan.borrowerId === member.id && isHandedOver(loan)).length >=
  limitsOf(store, member).borrow_limit;

/** Why a member can borrow no book at all now. */
export function quotaRefusal(store: Store, member: Account) {
  if (isPaused(store)) return 'BORROWS_PAUSED';
  return isAtLimit(store, member) ? 'QUOTA_REACHED' : null;
}

export function borrowRefusal(
  store: Store,
  entry: CatalogueEntry,
  member: Account,
  copyUuid: string,
): keyof typeof BORROW_REFUSALS | null {
  const code = quotaRefusal(store, member);
  if (code === 'BORROWS_PAUSED') return code;
  if (hasAsked(entry, member)) return 'ALREADY_REQUESTED';
  if (code) return code;
  if (copyUuid) {
    const copy = entry.copies.find(({ uuid }) => uuid === copyUuid);
    const isElsewhere = store.copies.some(({ uuid }) => uuid === copyUuid);
    if (!copy) return isElsewhere ? 'COPY_BOOK_MISMATCH' : 'COPY_NOT_FOUND';
    if (copy.withdrawal_status) return 'COPY_WITHDRAWN';
    return copy.isFree ? null : 'COPY_UNAVAILABLE';
  }
  if (entry.copies.length === 0) return 'NO_HOLDER';
  return entry.free.length > 0 ? null : 'BOOK_UNAVAILABLE';
}

/**
 * A book whose loan was declared afterwards has no place to go back to, so the first member to claim it
 * gets it next.
 */
export function claimableCopy(entry: CatalogueEntry, member: Account): KeptCopy | undefined {
  if (entry.queue.length > 0 || hasAsked(entry, member)) return undefined;
  return inCirculation(entry.copies).find(({ loan }) => loan?.is_retroactive);
}
