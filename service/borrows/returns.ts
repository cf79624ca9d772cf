import type { QrPayload, ReceiverContact } from '../../src/api/handovers';
import { pinnedPosition } from '../../src/utils/positions';
import type { Copy, Place } from '../books/books';
import { HEAD_OFFICE } from '../books/catalogue';
import { accountById } from '../members/accounts';
import { homeOf } from '../members/homes';
import type { Account } from '../members/members';
import { addressOf, preferencesOf } from '../preferences/preferencesOf';
import { distanceKm } from '../relayPoints/depotRecord';
import type { Store } from '../store';
import type { HandoverCode, Loan } from './borrows';
import { codePayload, issueCode, liveCode } from './handoverCodes';
import { keeperAt } from './keeperAt';
import { officeKeeper } from './lendersAt';
import { quotedTitle, settleNews, tell } from './tell';

export interface Receiver {
  member: Account;
  place: Place;
  /** A relay point stands in for the head office, where nobody can take the book. */
  isRedirected?: boolean;
}

/** Only active members can scan a code. */
const canReceive = (member?: Account): member is Account => member?.status === 'active';

function nearestRelay(store: Store, borrower: Account): Receiver | undefined {
  const from = pinnedPosition(borrower);
  return store.relayPoints
    .flatMap((point) => {
      const place = { type: 'depot' as const, id: point.id };
      const member = keeperAt(store, place);
      if (!point.is_active || !canReceive(member) || member === borrower) return [];
      return {
        member,
        place,
        isRedirected: true,
        distance: distanceKm(from, pinnedPosition(point)) ?? 0,
      };
    })
    .sort((a, b) => a.distance - b.distance)[0];
}

export function returnReceiver(
  store: Store,
  borrower: Account,
  type: string,
  id: string,
): Receiver | string {
  if (type === 'org') {
    const member = officeKeeper(store);
    if (member && member !== borrower) return { member, place: { type: 'unknown' } };
    return nearestRelay(store, borrower) ?? 'Personne ne peut recevoir ce livre pour le moment.';
  }
  const place: Place | undefined =
    type === 'depot'
      ? store.relayPoints
          .filter((point) => point.is_active && String(point.id) === id)
          .map((point) => ({ type: 'depot' as const, id: point.id }))[0]
      : store.accounts
          .filter(({ is_relay_member: isRelay, status }) => isRelay && status === 'active')
          .filter((account) => [account.uuid, String(account.id)].includes(id))
          .map((account) => ({ type: 'member' as const, id: account.id }))[0];
  const member = place && keeperAt(store, place);
  if (!place || !canReceive(member))
    return "Ce relais n'accepte pas les retours. Choisissez-en un autre.";
  if (member === borrower) {
    return "Vous ne pouvez pas recevoir votre propre retour : clôturez l'emprunt sans QR.";
  }
  return { member, place };
}

function receiverContact(store: Store, { member, place }: Receiver): ReceiverContact {
  const point = store.relayPoints.find(({ id }) => place.type === 'depot' && id === place.id);
  const office = { ...store.organization, name: HEAD_OFFICE };
  const at = point ?? (place.type === 'unknown' ? office : member);
  const address = at === member ? addressOf(store, member) : at.address;
  // For a member who hides the address, the position is as rough as on the map: some 100 metres off.
  const home = at === member && !address ? homeOf(store, member) : null;
  const showsEmail = preferencesOf(store, member).privacy_show_email;
  return {
    depotName: at === member ? null : at.name,
    phone: at.phone || member.phone,
    email: (at !== member && 'email' in at && at.email) || (showsEmail ? member.email : null),
    address,
    city: 'city' in at ? at.city : null,
    latitude: home?.lat ?? at.latitude,
    longitude: home?.lng ?? at.longitude,
  };
}

export function returnPayload(store: Store, code: HandoverCode, copy: Copy): QrPayload | null {
  const member = accountById(store, code.scannerId);
  if (!member || !code.returnTo) return null;
  const contact = receiverContact(store, { member, place: code.returnTo });
  return {
    ...codePayload(store, code, copy, `Montrez ce QR à ${member.name} pour confirmer le retour.`),
    receiverName: contact.depotName ?? member.name,
    receiverUserUuid: member.uuid,
    receiverContact: contact,
  };
}

/** Gives the present code again when a return to the same place is already under way. */
export function startReturn(
  store: Store,
  borrower: Account,
  loan: Loan,
  copy: Copy,
  { member, place }: Receiver,
): HandoverCode {
  const before = liveCode(store, copy.id);
  const handover = { copyId: copy.id, loanId: loan.id, scannerId: member.id, returnTo: place };
  const code = issueCode(store, handover);
  if (code === before) return code;
  const book = quotedTitle(store, copy);
  if (before?.returnTo) {
    settleNews(store, loan);
    tell(store, [accountById(store, before.scannerId)], copy, {
      type: 'return_undone',
      title: 'Retour annulé',
      body: `${borrower.name} rapporte finalement ${book} ailleurs.`,
      request: loan,
    });
  }
  const next = store.loans.find(({ id }) => id === before?.loanId && id !== loan.id);
  if (next) {
    // The next reader had been told to scan the borrower's code, and hears again once the book is there.
    settleNews(store, next);
    const name = receiverContact(store, { member, place }).depotName ?? member.name;
    tell(store, [accountById(store, next.borrowerId)], copy, {
      type: 'borrow_reassigned',
      title: 'Le livre change de lieu',
      body: `${borrower.name} dépose finalement ${book} ailleurs : ${name}.`,
      request: next,
    });
  }
  tell(store, [member], copy, {
    type: 'member_batch_receive',
    title: 'Un livre arrive',
    body: `${borrower.name} va vous rapporter ${book}. Touchez « Valider » dans « Mes livres » et scannez son QR.`,
    request: loan,
  });
  return code;
}
