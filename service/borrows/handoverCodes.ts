import { randomBytes } from 'node:crypto';

import type { QrPayload } from '../../src/api/handovers';
import { HOUR } from '../../src/utils/durations';
import type { Copy, Place } from '../books/books';
import type { Store } from '../store';
import type { HandoverCode, Loan } from './borrows';

/** The valid code for a copy. There is one at most, since only one member can take the book over. */
export const liveCode = (store: Store, copyId: number) =>
  store.handoverCodes.find(
    (code) => code.copyId === copyId && Date.parse(code.expires_at) > Date.now(),
  );

export function withdrawCode(store: Store, code?: HandoverCode): void {
  store.handoverCodes = store.handoverCodes.filter((each) => each !== code);
}

/** Withdraws the code of a request that has ended or cannot be granted now. */
export function hideCode(store: Store, request: Loan): void {
  const code = liveCode(store, request.copyId);
  if (code?.loanId === request.id) withdrawCode(store, code);
}

const keyOf = (place: Place | null) => JSON.stringify(place);

type Handover = Pick<HandoverCode, 'copyId' | 'loanId' | 'scannerId' | 'returnTo'>;

/**
 * Gives the same code again while it is valid, since the phone shows until when. A code for another hand-over of the
 * copy is withdrawn.
 */
export function issueCode(store: Store, handover: Handover): HandoverCode {
  const live = liveCode(store, handover.copyId);
  const isSame =
    live?.loanId === handover.loanId &&
    live.scannerId === handover.scannerId &&
    keyOf(live.returnTo) === keyOf(handover.returnTo);
  if (isSame) return live;
  withdrawCode(store, live);
  const { qr_return_hours: forReturn, qr_handover_hours: forLoan } = store.settings;
  const hours = handover.returnTo ? forReturn : forLoan;
  const code = {
    ...handover,
    token: randomBytes(18).toString('base64url'),
    issued_at: new Date().toISOString(),
    expires_at: new Date(Date.now() + hours * HOUR).toISOString(),
  };
  store.handoverCodes.push(code);
  return code;
}

export const codePayload = (store: Store, code: HandoverCode, copy: Copy, instruction: string) =>
  ({
    token: code.token,
    expiresAt: code.expires_at,
    instruction,
    bookTitle: store.titles.find(({ uuid }) => uuid === copy.bookUuid)?.title ?? null,
  }) satisfies QrPayload;
