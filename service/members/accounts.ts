/*
 * Finds members' accounts and works out what is shown of them: public name, rating, loan limits
 * and the full record a member gets of their own account. The figures are counted from the store's
 * lists on each call rather than kept on the account, so they follow every change. ownRecord
 * brings the other results together.
 */
import type { User } from '../../src/api/auth';
import { daysUntil } from '../../src/utils/dates';
import { isHandedOver, tookPlace } from '../books/catalogue';
import { heldTitles } from '../borrows/keeperAt';
import { preferencesOf } from '../preferences/preferencesOf';
import { badgesOf, experienceOf } from '../rewards/badgeStates';
import type { Store } from '../store';
import type { Account } from './members';

export const accountById = (store: Store, id: number) =>
  store.accounts.find((account) => account.id === id);

export const accountByUuid = (store: Store, uuid: string) =>
  store.accounts.find((account) => account.uuid === uuid);

/** The digits to compare numbers by: +261 34 00 000 01 and 034 00 000 01 give the same. */
export const phoneDigits = (phone: string) => phone.replace(/\D/g, '').replace(/^(00)?2610?/, '0');

/**
 * Both numbers are reduced to digits first, so the stored one may be written in any form that
 * phoneDigits understands.
 */
export const accountByPhone = (store: Store, phone: string) =>
  store.accounts.find((account) => phoneDigits(account.phone) === phoneDigits(phone));

/**
 * An empty pseudo falls through to the name as a missing one does. The last text stands for an
 * account that was not found.
 */
export const publicName = (member?: Account) => member?.pseudo || member?.name || 'Membre parti';

export const isAdmin = ({ role }: Account) => role === 'admin' || role === 'super_admin';

/** A member's rating for returning on time: 5 at best, 2.5 when every return was late. */
export function ratingOf(store: Store, { id }: Account): number {
  const returned = store.loans.filter(
    (loan) => loan.borrowerId === id && loan.status === 'returned',
  );
  // A returned loan without a return date counts as on time.
  const late = returned.filter(
    ({ due_date: due, returned_at: back }) => back && daysUntil(due, Date.parse(back)) < 0,
  );
  // Works in tenths to keep one decimal: one late return out of four gives 50 - 6.25 = 43.75,
  // rounded to 44, so 4.4. With no returns the result is 0, below anything a returned loan can
  // give, and it avoids dividing by zero.
  return returned.length === 0 ? 0 : Math.round(50 - (25 * late.length) / returned.length) / 10;
}

/** The usual, shortest and longest loan. Each is a setting of its own; the longest limits the others. */
export function loanDays({ settings }: Store) {
  const most = settings.borrow_duration_max;
  const least = Math.min(settings.borrow_duration_min, most);
  // Keeps least <= usual <= most whatever the settings say. With a minimum of 7, a maximum of 21
  // and a default of 30, the usual loan is 21 days.
  return { usual: Math.min(Math.max(settings.borrow_duration_default, least), most), least, most };
}

export function limitsOf(store: Store, { borrow_limit }: Account) {
  const { usual, least, most } = loanDays(store);
  return {
    borrow_limit: borrow_limit ?? store.settings.borrow_limit,
    borrow_duration_default: usual,
    borrow_duration_min: least,
    borrow_duration_max: most,
  };
}

export function ownRecord(store: Store, account: Account): User {
  const loans = store.loans.filter((loan) => loan.borrowerId === account.id);
  // A friendship is stored once, with the member on either side, so both ends are checked.
  const friends = store.friendships.filter(
    ({ requesterId, receiverId, status }) =>
      status === 'accepted' && [requesterId, receiverId].includes(account.id),
  );
  const shown = preferencesOf(store, account);
  // The real name is sent as name, in place of the one other members see. Every other field of the
  // account goes out through row, including any added later.
  const { realName, ...row } = account;
  // The order of the spreads matters: limitsOf has to follow row, or an account's empty
  // borrow_limit would replace the general one.
  return {
    ...row,
    name: realName,
    ...limitsOf(store, account),
    privacy_profile_visibility: shown.privacy_profile_visibility,
    privacy_show_email: shown.privacy_show_email,
    privacy_show_phone: shown.privacy_show_phone,
    relay_depot_name: store.relayPoints.find(({ id }) => id === account.relay_depot_id)?.name,
    books_count: heldTitles(store, account),
    friends_count: friends.length,
    active_borrows: loans.filter(isHandedOver).length,
    total_borrows: loans.filter(tookPlace).length,
    review_count: store.reviews.filter(({ memberId }) => memberId === account.id).length,
    badges_count: badgesOf(store, account).filter(({ since }) => since).length,
    total_xp: experienceOf(store, account).total_xp,
    rating: ratingOf(store, account),
  };
}
