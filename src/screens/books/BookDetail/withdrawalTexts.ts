import type { WithdrawalStatus } from '../../../api/books';

const TEXTS = new Map<WithdrawalStatus, { status: string; state: string; notice: string }>([
  ['lost', { status: 'Perdu', state: 'Livre perdu', notice: 'Ce livre a été déclaré perdu' }],
  ['damaged', { status: 'Abîmé', state: 'Livre abîmé', notice: 'Ce livre est signalé abîmé' }],
]);
const OTHER = {
  status: 'Retiré du catalogue',
  state: 'Retiré du catalogue',
  notice: 'Ce livre a été retiré du catalogue',
};

export const withdrawalTexts = (status: WithdrawalStatus) => TEXTS.get(status) ?? OTHER;
