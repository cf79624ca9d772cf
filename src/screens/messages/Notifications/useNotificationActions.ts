import { CommonActions, useNavigation } from '@react-navigation/native';

import { apiErrorMessage } from '../../../api/client/errors';
import { answerOrThrow } from '../../../api/client/queryClient';
import { notifications, type Notification } from '../../../api/notifications';
import { getNotificationRoute } from '../../../app/navigation/notificationRoute';
import { ask } from '../../../feedback/ask';
import { TeziAlert } from '../../../feedback/TeziAlert';
import { useToast } from '../../../feedback/useToast';
import { useSend } from '../../../hooks/useSend';
import { answerTo } from './inPlaceAnswers';
import { messageOf } from './notificationFacts';
import type { Change, useNotificationList } from './useNotificationList';

const TRY_AGAIN = 'Une erreur est survenue. Veuillez réessayer.';

type List = Pick<ReturnType<typeof useNotificationList>, 'change' | 'stepUnread'>;

export function useNotificationActions({ change, stepUnread }: List) {
  const navigation = useNavigation();
  const { showToast } = useToast();
  const marks = useSend();
  const answers = useSend();

  const markRead = ({ id, is_read }: Notification) => {
    // Shown as read even when the request fails.
    const request = () =>
      notifications.markRead(id).then(
        () => true,
        () => true,
      );
    void change({ id, is_read: true }, request);
    if (!is_read) stepUnread(-1);
  };

  const open = (notification: Notification) => {
    const route = getNotificationRoute(notification);
    if (route) navigation.dispatch(CommonActions.navigate(route.name, route.params));
    markRead(notification);
  };

  const mark = (
    what: 'read' | 'pinned' | 'gone',
    marked: Change,
    call: typeof notifications.markRead,
    done?: string,
  ) =>
    change(marked, () =>
      marks.send(() => answerOrThrow(() => call(marked.id), TRY_AGAIN), {
        key: `${what} ${marked.id}`,
        done,
        failure: apiErrorMessage,
      }),
    );

  const toggleRead = async ({ id, is_read: wasRead }: Notification) => {
    const call = wasRead ? notifications.markUnread : notifications.markRead;
    if (await mark('read', { id, is_read: !wasRead }, call)) stepUnread(wasRead ? 1 : -1);
  };

  const togglePinned = ({ id, is_pinned: wasPinned }: Notification) =>
    wasPinned
      ? mark('pinned', { id, is_pinned: false }, notifications.unpin, 'Notification désépinglée.')
      : mark('pinned', { id, is_pinned: true }, notifications.pin, 'Notification épinglée.');

  const remove = async ({ id, is_read: wasRead }: Notification) => {
    if (!wasRead) stepUnread(-1);
    const done = 'Notification supprimée.';
    const isDone = await mark('gone', { id, isGone: true }, notifications.remove, done);
    if (!isDone && !wasRead) stepUnread(1);
  };

  const askToRemove = (notification: Notification) =>
    ask('Supprimer la notification ?', 'Cette action est irréversible.', {
      yes: 'Supprimer',
      onYes: () => remove(notification),
      isDestructive: true,
    });

  /** The card cuts long texts: here they are whole. */
  const showOptions = (notification: Notification) =>
    TeziAlert.show('Options de notification', messageOf(notification), [
      {
        text: notification.is_read ? 'Marquer comme non lu' : 'Marquer comme lu',
        onPress: () => void toggleRead(notification),
      },
      {
        text: notification.is_pinned ? 'Désépingler' : 'Épingler',
        onPress: () => void togglePinned(notification),
      },
      { text: 'Supprimer', style: 'destructive', onPress: () => askToRemove(notification) },
      { text: 'Annuler', style: 'cancel' },
    ]);

  const keyOf = ({ id }: Notification, accepts: boolean) =>
    `${accepts ? 'accept' : 'decline'} ${id}`;
  const answering = (notification: Notification) =>
    [true, false].find((accepts) => answers.isBusy(keyOf(notification, accepts)));

  const answer = async (notification: Notification, accepts: boolean) => {
    if (answering(notification) !== undefined) return;
    const found = answerTo(notification, accepts);
    if (typeof found === 'string') {
      showToast(found, 'error');
      return;
    }
    const { send = async () => ({ success: true }), done, refusal } = found;
    const isDone = await answers.send(send, {
      key: keyOf(notification, accepts),
      done,
      refusal,
      failure: (error) => (error as Error).message || 'Erreur réseau.',
    });
    if (isDone) markRead(notification);
  };

  return { open, showOptions, askToRemove, answer, answering };
}
