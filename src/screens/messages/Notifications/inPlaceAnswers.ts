import type { ApiResponse } from '../../../api/client/api';
import { friends } from '../../../api/friends';
import type { Notification } from '../../../api/notifications';
import { salons } from '../../../api/salons';
import { dataOf } from './notificationFacts';

interface Answer {
  /** Missing where the service does not need to know. */
  send?: () => Promise<ApiResponse>;
  done: string;
  refusal?: string;
}

/** By notification type. A text in place of the answer tells that the notification lacks data. */
const ANSWERS = new Map<string, (notification: Notification, accepts: boolean) => Answer | string>([
  [
    'corvane_invite',
    (notification, accepts) => {
      const { roomUuid, corvaneUuid, roomName } = dataOf(notification);
      const salon = roomUuid || corvaneUuid;
      if (!salon) return "Données de l'invitation manquantes.";
      return {
        send: () => salons.respond(salon, accepts ? 'accept' : 'decline'),
        done: accepts ? `Vous avez rejoint le salon${named(roomName)}.` : 'Invitation refusée.',
        refusal: 'Échec de la réponse.',
      };
    },
  ],
  [
    'corvane_join_request',
    (notification, accepts) => {
      // The service has no way to decline a join request: only its notification is marked as read.
      if (!accepts) return { done: 'Demande refusée.' };
      const { roomUuid, corvaneUuid, roomName, requesterUuid, requesterName } =
        dataOf(notification);
      const salon = roomUuid || corvaneUuid;
      if (!salon || !requesterUuid) return 'Données de la demande manquantes.';
      return {
        send: () => salons.letIn(salon, requesterUuid),
        done: `${requesterName || 'Membre'} a été ajouté au salon${named(roomName)}.`,
        refusal: "Échec de l'acceptation.",
      };
    },
  ],
  [
    'friend_request',
    (notification, accepts) => {
      const { friendUuid } = dataOf(notification);
      if (!friendUuid) return 'Données de la demande manquantes.';
      return {
        send: () => friends.respond(friendUuid, accepts ? 'accept' : 'reject'),
        done: accepts ? "Demande d'ami acceptée." : "Demande d'ami refusée.",
        refusal: 'Échec.',
      };
    },
  ],
]);

const named = (salon?: string) => (salon ? ` « ${salon} »` : '');

export const isAnswerable = ({ type, is_read }: Notification) => !is_read && ANSWERS.has(type);

export const answerTo = (notification: Notification, accepts: boolean) =>
  ANSWERS.get(notification.type)!(notification, accepts);
