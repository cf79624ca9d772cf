import type { Tone } from '../../../components/notices/tones';
import type { TranslationKey } from '../../../i18n/fr';

interface State {
  label: TranslationKey;
  tone: Tone;
}

const STATES = new Map<string, State>([
  ['waiting', { label: 'borrows.status_waiting', tone: 'gold' }],
  ['confirmed', { label: 'borrows.status_confirmed', tone: 'success' }],
  ['cancelled', { label: 'borrows.status_cancelled', tone: 'danger' }],
  ['expired', { label: 'borrows.status_expired', tone: 'danger' }],
  ['converted', { label: 'borrows.status_converted', tone: 'info' }],
]);

/** How a reservation's state is called and coloured. */
export const statusConfig = (status: string): State =>
  STATES.get(status) ?? { label: 'borrows.status_processing', tone: 'gold' };
