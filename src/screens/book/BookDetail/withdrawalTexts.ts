import type { WithdrawalStatus } from '../../../api/books';

const TEXTS = new Map<WithdrawalStatus, { state: string; notice: string }>([
  ['lost', { state: 'Livre perdu', notice: 'Ce livre a été déclaré perdu' }],
  ['damaged', { state: 'Livre abîmé', notice: 'Ce livre est signalé abîmé' }],
]);
const OTHER = {
  state: 'Retiré du catalogue',
  notice: 'Ce livre a été retiré du catalogue',
};

/** What the page says of a title that has left the catalogue. */
export const withdrawalTexts = (status: WithdrawalStatus) => TEXTS.get(status) ?? OTHER;
