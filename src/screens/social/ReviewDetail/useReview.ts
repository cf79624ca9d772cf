import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';

import { isSet } from '../../../api/auth';
import { NetworkError } from '../../../api/errors';
import { reviews, type Review, type ReviewComment } from '../../../api/reviews';
import { useAuth } from '../../../app/AuthProvider';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';
import { useToggle } from '../../../hooks/useToggle';
import { ownReaction, withReaction } from './reactions';
import type { Draft } from './useCommentDraft';

const ALL = '';

type IsComment = (comment: ReviewComment) => boolean;

/** What the error says; without a connection, `cutOff`. */
const reason =
  (otherwise: string, cutOff?: string) =>
  (error: unknown): string =>
    (cutOff && error instanceof NetworkError ? cutOff : (error as Error).message) || otherwise;

const withLike = (review: Review, isLiked: boolean): Review => {
  const added = Number(isLiked) - Number(isSet(review.my_liked));
  return { ...review, my_liked: isLiked, likes_count: (review.likes_count ?? 0) + added };
};

/** A review with its comments, and all that a member does with them. */
export function useReview(uuid: string) {
  const { user } = useAuth();
  const cache = useQueryClient();
  const queryKey = ['review', uuid];
  const record = useRecord(queryKey, () => reviews.get(uuid), {
    shows: [`reviews ${uuid}`],
    freshFor: 0,
    refusal: 'Revue introuvable.',
  });
  const { data: review, answer, change, retry, refresh } = record;
  const comments = review?.comments ?? [];
  const commentOf = (key: string) => comments.find((comment) => comment.uuid === key);

  /** An answer that was asked for before the member's press would take it back. */
  const keep = (apply: (review: Review) => Review) => {
    change(apply);
    if (cache.isFetching({ queryKey, exact: true }) > 0) retry();
  };
  const askAnew = async () => {
    const { success, data } = await reviews.get(uuid);
    if (!success || !data) return undefined;
    keep(() => data);
    return data;
  };

  const likes = useToggle({
    said: () => isSet(review?.my_liked),
    saidAt: answer,
    send: async (_, wanted) => {
      const reply = await reviews.like(uuid);
      if (reply.success) keep((now) => withLike(now, wanted === true));
      return reply;
    },
    ask: async () => {
      const now = await askAnew();
      return now && isSet(now.my_liked);
    },
    failure: reason('Erreur lors du like.', 'Erreur réseau. Vérifiez votre connexion.'),
  });

  const reactions = useToggle({
    said: (key) => ownReaction(commentOf(key)?.reactions),
    saidAt: answer,
    // The same request once more takes a reaction back.
    send: async (key, wanted, held) => {
      const reply = await reviews.react(uuid, key, String(wanted || held));
      const react = (comment: ReviewComment) =>
        comment.uuid === key
          ? { ...comment, reactions: withReaction(comment.reactions, wanted && String(wanted)) }
          : comment;
      if (reply.success) keep((now) => ({ ...now, comments: now.comments?.map(react) }));
      return reply;
    },
    ask: async (key) => {
      const now = await askAnew();
      return now && ownReaction(now.comments?.find((comment) => comment.uuid === key)?.reactions);
    },
    failure: reason('Erreur.', 'Erreur réseau.'),
  });

  const { send, isBusy } = useSend();
  const [posted, setPosted] = useState<{ over: unknown; isIt: IsComment } | null>(null);
  return {
    review: review && withLike(review, likes.isOn(ALL)),
    comments,
    record,
    isRefreshing: record.isRefreshing,
    refresh,

    isLiking: likes.isSending(ALL),
    toggleLike: () => likes.toggle(ALL),
    hasReacted: reactions.isOn,
    react: reactions.toggle,

    /** Until the comment shows among the others. */
    isPosting: isBusy('comment') || (posted?.over === answer && !record.failure),
    /** The comment that was posted last, once it is there. */
    newest: posted ? comments.find(posted.isIt)?.uuid : undefined,
    post: async ({ text, target }: Draft): Promise<boolean> => {
      const body = text.trim();
      const known = new Set(comments.map((comment) => comment.uuid));
      const isNew: IsComment = (comment) =>
        comment.author_uuid === user?.uuid && comment.body === body && !known.has(comment.uuid);
      const reply = await send(
        () => reviews.comment(uuid, { body, ...(target && { parent_comment_id: target.uuid }) }),
        { key: 'comment', failure: () => 'Erreur réseau' },
      );
      if (reply) setPosted({ over: answer, isIt: isNew });
      return reply !== null;
    },
    removeComment: (comment: ReviewComment) => {
      const isOwn = comment.author_uuid === user?.uuid;
      const request = isOwn ? reviews.removeComment : reviews.removeCommentAsAdmin;
      return send(() => request(uuid, comment.uuid), {
        key: comment.uuid,
        failure: reason('Erreur'),
      });
    },
    remove: async (): Promise<boolean> => {
      const removed = await send(() => reviews.remove(uuid), {
        key: uuid,
        done: 'Revue supprimée',
        refusal: 'Suppression impossible.',
        failure: reason('Suppression impossible.'),
      });
      if (removed) cache.removeQueries({ queryKey, exact: true });
      return removed !== null;
    },
  };
}
