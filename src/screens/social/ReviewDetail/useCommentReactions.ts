import { reviews, type ReviewComment } from '../../../api/reviews';
import { useToggle } from '../../../hooks/useToggle';
import { ownReaction, withReaction } from './reactions';
import { messageOr, type ReviewRecord } from './useReview';

/** The member's own reactions to comments, by the comment's uuid: one at most for each. */
export function useCommentReactions({ uuid, data: review, answer, keep, askAgain }: ReviewRecord) {
  const reactionTo = (comment: string, comments?: ReviewComment[]) =>
    ownReaction(comments?.find((each) => each.uuid === comment)?.reactions);
  return useToggle({
    said: (comment) => reactionTo(comment, review?.comments),
    saidAt: answer,
    send: async (key, wanted, held) => {
      // Sending the same reaction once more removes it.
      const reply = await reviews.react(uuid, key, String(wanted || held));
      const react = (comment: ReviewComment) =>
        comment.uuid === key
          ? { ...comment, reactions: withReaction(comment.reactions, wanted && String(wanted)) }
          : comment;
      if (reply.success) keep((now) => ({ ...now, comments: now.comments?.map(react) }));
      return reply;
    },
    ask: async (comment) => {
      const now = await askAgain();
      return now && reactionTo(comment, now.comments);
    },
    failure: messageOr('Erreur.', 'Erreur réseau.'),
  });
}
