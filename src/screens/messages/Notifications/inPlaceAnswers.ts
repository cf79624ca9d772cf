import type { ApiResponse } from '../../../api/client';
import { failureOf } from '../../../api/errors';
import { friends } from '../../../api/friends';
import type { Notification } from '../../../api/notifications';
import { salons } from '../../../api/salons';
import { dataOf } from './notificationFacts';

interface Answer {
  /** Without it there is nothing to tell the service. */
  send?: () => Promise<ApiResponse>;
  done: string;
  /** Said when the service refuses without a reason. */
  refusal?: string;
}

/** A lost answer is no refusal: how things stand now tells what became of it. */
const unlessDone = (request: Promise<ApiResponse>, isDone: () => Promise<boolean>) =>
  request.catch(async (error: unknown): Promise<ApiResponse> => {
    if (failureOf(error) === 'cut' && (await isDone().catch(() => false))) return { success: true };
    throw error;
  });

const answerFriend = (uuid: string, accepts: boolean) =>
  unlessDone(friends.respond(uuid, accepts ? 'accept' : 'reject'), async () => {
    const { data } = await friends.status(uuid);
    return data?.status === (accepts ? 'accepted' : 'none');
  });

const answerSalon = (uuid: string, accepts: boolean) =>
  unlessDone(salons.respond(uuid, accepts ? 'accept' : 'decline'), async () => {
    const { data } = await salons.get(uuid);
    return !!data && !!data.my_role === accepts && data.my_invitation_status !== 'pending';
  });

const letIn = (salon: string, requester: string) =>
  unlessDone(salons.letIn(salon, requester), async () => {
    const { data } = await salons.get(salon);
    return !!data?.members?.some(({ uuid }) => uuid === requester);
  });

/** Each type that is answered on its card; a text says which data are missing for it. */
const ANSWERS = new Map<string, (notification: Notification, accepts: boolean) => Answer | string>([
  [
    'corvane_invite',
    (notification, accepts) => {
      const { roomUuid, corvaneUuid, roomName } = dataOf(notification);
      const salon = roomUuid || corvaneUuid;
      if (!salon) return "Données de l'invitation manquantes.";
      return {
        send: () => answerSalon(salon, accepts),
        done: accepts ? `Vous avez rejoint le salon${named(roomName)}.` : 'Invitation refusée.',
        refusal: 'Échec de la réponse.',
      };
    },
  ],
  [
    'corvane_join_request',
    (notification, accepts) => {
      // The service knows no refusal: the request is only put aside.
      if (!accepts) return { done: 'Demande refusée.' };
      const { roomUuid, corvaneUuid, roomName, requesterUuid, requesterName } = dataOf(notification);
      const salon = roomUuid || corvaneUuid;
      if (!salon || !requesterUuid) return 'Données de la demande manquantes.';
      return {
        send: () => letIn(salon, requesterUuid),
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
        send: () => answerFriend(friendUuid, accepts),
        done: accepts ? "Demande d'ami acceptée." : "Demande d'ami refusée.",
        refusal: 'Échec.',
      };
    },
  ],
]);

const named = (salon?: string) => (salon ? ` « ${salon} »` : '');

/** Whether it waits for a yes or a no. */
export const isAnswerable = ({ type, is_read }: Notification) => !is_read && ANSWERS.has(type);

export const answerTo = (notification: Notification, accepts: boolean) =>
  ANSWERS.get(notification.type)!(notification, accepts);
