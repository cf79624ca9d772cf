import type { QrPayload } from '../../src/api/qr';
import { type Store, accountById } from '../store';
import type { Account, Copy, HandoverCode, Loan } from '../tables';
import { codePayload, issueCode, liveCode } from './handoverCodes';
import { type Receiver, receiverContact } from './returnReceiver';
import { quotedTitle, tell } from './tell';

/** The code of a return, with all that the borrower needs to find the receiver. */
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

/** Begins a return, or shows the code of the one that is under way to the same place. */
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
    tell(store, [accountById(store, before.scannerId)], copy, {
      type: 'return_undone',
      title: 'Retour annulé',
      body: `${borrower.name} rapporte finalement ${book} ailleurs.`,
      request: loan,
    });
  }
  tell(store, [member], copy, {
    type: 'return_destination',
    title: 'Un livre arrive',
    body: `${borrower.name} va vous rapporter ${book}. Scannez son QR pour confirmer.`,
    request: loan,
  });
  return code;
}
