import { useQueryClient } from '@tanstack/react-query';

import { authors } from '../../../api/authors';
import { apiErrorMessage } from '../../../api/client/errors';
import { useToast } from '../../../feedback/useToast';
import { useRecord } from '../../../hooks/useRecord';
import { useToggle } from '../../../hooks/useToggle';

const checkKey = (name: string) => ['followedAuthor', name];

const useFollowCheck = (name = '') =>
  useRecord(checkKey(name), () => authors.isFollowed(name), { enabled: name !== '' });

/** Asks in advance about `next`, the writer whose card is still loading. */
export function useFollowedAuthor(name = '', next?: string) {
  const { showToast } = useToast();
  const queries = useQueryClient();
  useFollowCheck(next);
  const { data, answer } = useFollowCheck(name);

  const note = async (author: string, followed: boolean) => {
    // The answer to a check that was sent earlier would be out of date.
    await queries.cancelQueries({ queryKey: checkKey(author) });
    queries.setQueryData(checkKey(author), { success: true, data: { followed } });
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
    failure: apiErrorMessage,
  });
  return { isFollowed: isOn(name), isSending: isSending(name), toggle: () => toggle(name) };
}
