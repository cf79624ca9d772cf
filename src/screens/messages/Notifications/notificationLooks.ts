import type { Notification } from '../../../api/notifications';
import type { IconName } from '../../../theme/iconName';
import type { Tone } from '../../../theme/tones';

interface Look {
  label: string;
  icon: IconName;
  tone: Tone;
}

const TYPES: [
  type: string,
  label: string,
  icon: IconName,
  tone: Tone,
  filter?: 'borrow' | 'social',
][] = [
  ['borrow_request', "Demande d'emprunt", 'book', 'info', 'borrow'],
  ['borrow_accepted', 'Emprunt accepté', 'check-circle', 'success', 'borrow'],
  ['borrow_rejected', 'Emprunt refusé', 'x-circle', 'danger', 'borrow'],
  ['borrow_reminder', 'Rappel de retour', 'clock', 'warning', 'borrow'],
  ['return_confirmed', 'Retour confirmé', 'corner-up-left', 'info', 'borrow'],
  ['reservation', 'Réservation', 'calendar', 'info', 'borrow'],
  ['message', 'Nouveau message', 'message-circle', 'info', 'social'],
  ['admin', 'Notification admin', 'shield', 'gold', 'social'],
  ['borrow_due', 'Échéance approchant', 'alert-triangle', 'warning', 'borrow'],
  ['borrow_reminder_push', 'Rappel push', 'bell', 'gold', 'borrow'],
  ['reservation_confirmed', 'Réservation confirmée', 'check-circle', 'success', 'borrow'],
  ['friend_request', "Demande d'ami", 'user-plus', 'info', 'social'],
  ['friend_accepted', "Demande d'ami acceptée", 'user-check', 'success', 'social'],
  ['account_update', 'Compte', 'user-check', 'gold', 'social'],
  ['new_book', 'Livre disponible', 'book-open', 'info', 'social'],
  ['event', 'Événement', 'calendar', 'info', 'social'],
  ['corvane', 'CORVANE', 'message-circle', 'info', 'social'],
  ['corvane_join_request', 'Demande salon', 'user-plus', 'gold', 'social'],
  ['corvane_invite', 'Invitation salon', 'mail', 'gold', 'social'],
  ['corvane_join_approved', 'Demande acceptée', 'check-circle', 'success', 'social'],
  ['review_like', 'Nouveau like', 'heart', 'gold', 'social'],
  ['review_comment', 'Commentaire de revue', 'message-circle', 'gold', 'social'],
  ['batch_receive', 'Transfert relais', 'package', 'success', 'social'],
  ['member_batch_receive', 'Transfert entre membres', 'package', 'success', 'social'],
  ['catalog_approved', 'Catalogage accepté', 'check-circle', 'success', 'social'],
  ['catalog_rejected', 'Catalogage refusé', 'x-circle', 'danger', 'social'],
  ['event_reminder', "Rappel d'événement", 'bell', 'warning', 'social'],
  ['book_claimed', 'Livre réclamé', 'book', 'info', 'social'],
  ['return_destination', 'Destination de retour', 'map-pin', 'info', 'borrow'],
  ['return_undone', 'Retour annulé', 'corner-up-left', 'warning', 'borrow'],
  ['gamification', 'Série de lecture', 'zap', 'gold', 'social'],
  ['badge_unlocked', 'Badge débloqué', 'award', 'success', 'social'],
  ['book_returned', 'Livre retourné', 'corner-up-left', 'success'],
  ['relay_grace', 'Délai de grâce relais', 'clock', 'warning'],
  ['transfer_parcel', 'Colis transféré', 'package', 'info'],
  ['borrow_unavailable', 'Réponse à votre demande', 'shield', 'info', 'borrow'],
  ['borrow_request_reminder', 'Relance de demande', 'bell', 'warning', 'borrow'],
  ['borrow_request_expired', 'Demande expirée', 'clock', 'gold', 'borrow'],
  ['borrow_reassigned', 'Mise à jour de votre demande', 'refresh-cw', 'success', 'borrow'],
];

const looks = new Map<string, Look>(
  TYPES.map(([type, label, icon, tone]) => [type, { label, icon, tone }]),
);
const UNKNOWN: Look = { label: 'Notification', icon: 'bell', tone: 'gold' };

export const lookOf = ({ type }: Notification) => looks.get(type) ?? UNKNOWN;

const typesUnder = (filter: string) =>
  new Set(TYPES.filter((row) => row[4] === filter).map(([type]) => type));
const borrowTypes = typesUnder('borrow');
const socialTypes = typesUnder('social');

export type FilterKey = 'all' | 'unread' | 'borrow' | 'social';

export const FILTERS: { key: FilterKey; label: string; lists: (row: Notification) => boolean }[] = [
  { key: 'all', label: 'Toutes', lists: () => true },
  { key: 'unread', label: 'Non lues', lists: ({ is_read }) => !is_read },
  { key: 'borrow', label: 'Emprunts', lists: ({ type }) => borrowTypes.has(type) },
  { key: 'social', label: 'Social', lists: ({ type }) => socialTypes.has(type) },
];
