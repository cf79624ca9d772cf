import { useQueryClient } from '@tanstack/react-query';

import { authors } from '../../../api/authors';
import { apiErrorMessage } from '../../../api/errors';
import { useToast } from '../../../feedback/ToastProvider';
import { useRecord } from '../../../hooks/useRecord';
import { useToggle } from '../../../hooks/useToggle';

/** Each answer counts for the name that it was asked for. */
const checkKey = (name: string) => ['followedAuthor', name];

const useFollowCheck = (name = '') =>
  useRecord(checkKey(name), () => authors.isFollowed(name), { enabled: name !== '' });

/** Whether the member follows a writer: until the service has said so, no. `next` is on the way. */
export function useFollowedAuthor(name = '', next?: string) {
  const { showToast } = useToast();
  const queries = useQueryClient();
  useFollowCheck(next);
  const { data, answer } = useFollowCheck(name);

  const note = async (author: string, followed: boolean) => {
    // A check that is still on its way would come with the old word.
    await queries.cancelQueries({ queryKey: checkKey(author) });
    queries.setQueryData(checkKey(author), { success: true, data: { followed } });
    return followed;
  };
  const { isOn, isSending, toggle } = useToggle({
    said: () => data?.followed === true,
    saidAt: answer,
    send: async (author, wanted) => {
      const sent = await (wanted ? authors.follow(author) : authors.unfollow(author));
      if (sent.success) {
        await note(author, !!wanted);
        showToast(
          wanted
            ? `Vous suivez ${author} — vous serez notifié à chaque nouveauté.`
            : `Vous ne suivez plus ${author}.`,
          'info',
        );
      }
      return sent;
    },
    ask: async (author) => {
      const { success, data: now } = await authors.isFollowed(author);
      return success ? note(author, now?.followed === true) : undefined;
    },
    failure: apiErrorMessage,
  });
  return { isFollowed: isOn(name), isSending: isSending(name), toggle: () => toggle(name) };
}
