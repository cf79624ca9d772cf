import { useState } from 'react';

import { reviews, type ReviewComment } from '../../../api/reviews';
import { useSend } from '../../../hooks/useSend';
import { useAuth } from '../../../session/AuthProvider';
import type { Draft } from './useCommentDraft';
import type { ReviewRecord } from './useReview';

interface Posted {
  /** The review as loaded before posting. Once it has loaded again, it holds the comment. */
  before: unknown;
  /** The service does not tell the new comment's uuid: it is found by its text. */
  matches: (comment: ReviewComment) => boolean;
}

export function usePostComment({ uuid, data: review, answer, failure }: ReviewRecord) {
  const { user } = useAuth();
  const { send, isBusy } = useSend();
  const [posted, setPosted] = useState<Posted | null>(null);
  const comments = review?.comments ?? [];
  return {
    isPosting: isBusy() || (posted?.before === answer && !failure),
    justPosted: posted ? comments.find(posted.matches)?.uuid : undefined,
    post: async ({ text, target }: Draft): Promise<boolean> => {
      const body = text.trim();
      const known = new Set(comments.map((comment) => comment.uuid));
      const matches = (comment: ReviewComment) =>
        comment.author_uuid === user?.uuid && comment.body === body && !known.has(comment.uuid);
      const reply = await send(
        () => reviews.comment(uuid, { body, ...(target && { parent_comment_id: target.uuid }) }),
        { failure: () => 'Erreur réseau' },
      );
      if (reply) setPosted({ before: answer, matches });
      return reply !== null;
    },
  };
}
