import type { AdminBorrowRow } from '../../../api/adminBorrows';
import { type Moment, formatDate } from '../../../utils/dates';

export const MAX_ADMIN_EXTENSIONS = 2;

type Loan = AdminBorrowRow;

const isOneOf =
  (...statuses: string[]) =>
  ({ borrow_status: status }: Loan) =>
    statuses.includes(status ?? '');

export const isHandedOver = isOneOf('active', 'overdue', 'return_pending', 'relay_pending');

export const isExtendableBorrow = isOneOf('active', 'overdue', 'relay_pending');

export const isOverdue = isOneOf('overdue');
export const isReturning = isOneOf('return_pending');

export const extensionsOf = ({ admin_extended_count: count }: Loan) => count ?? 0;
export const isExtendedOut = (loan: Loan) => extensionsOf(loan) >= MAX_ADMIN_EXTENSIONS;

export const timeLeft = (loan: Loan) =>
  isOverdue(loan)
    ? `${loan.days_overdue ?? 0}j de retard`
    : `${loan.days_remaining ?? 0}j restants`;

export const titleOf = ({ title }: Loan) => title || '—';
export const authorOf = ({ author }: Loan) => author || 'Auteur inconnu';

export const queueCountOf = ({ queue_count: count }: Loan) => Number(count) || 0;

export const queueOf = ({ queue_members: members }: Loan) => members ?? [];

export const dayAndMonth = (moment: Moment) =>
  formatDate(moment, { weekday: undefined, day: '2-digit', month: '2-digit', year: undefined }) ||
  '—';

export const fullDate = (moment: Moment) => formatDate(moment, { weekday: undefined }) || '—';

export interface Person {
  name?: string | null;
  uuid?: string | null;
  avatar?: string | null;
  phone?: string | null;
  email?: string | null;
  address: string;
  position: [latitude: number, longitude: number] | null;
}

const addressOf = (...parts: (string | null | undefined)[]) => parts.filter(Boolean).join(', ');

/** Null when a field is empty. Unlike for `hasPosition`, 0 and 0 count as a position. */
function positionOf(latitude?: number | string | null, longitude?: number | string | null) {
  const place = [latitude, longitude].map((value) => parseFloat(String(value ?? '')));
  return place.some(Number.isNaN) ? null : (place as [number, number]);
}

export const borrowerOf = (loan: Loan): Person => ({
  name: loan.member_name,
  uuid: loan.member_uuid,
  avatar: loan.member_avatar_url,
  phone: loan.member_phone,
  email: loan.member_email,
  address: addressOf(loan.member_address, loan.member_city),
  position: positionOf(loan.member_latitude, loan.member_longitude),
});

export const holderOf = (loan: Loan): Person => ({
  name: loan.owner_name,
  uuid: loan.holder_uuid,
  avatar: loan.holder_avatar_url,
  phone: loan.holder_phone,
  email: loan.holder_email,
  address: addressOf(loan.holder_address, loan.holder_city),
  position: positionOf(loan.holder_latitude, loan.holder_longitude),
});
