import { skipToken, useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useRef } from 'react';

import type { ApiResponse } from '../../../../api/client/api';
import { isDone, outcomeOf } from '../../../../api/client/attempt';
import type { ServerEvents } from '../../../../api/realtime';
import { salonPanels, type SalonPoll } from '../../../../api/salonPanels';
import { useRecord } from '../../../../hooks/useRecord';
import { useFailureToast } from '../../../../hooks/useSend';
import { inOrder } from '../../../../platform/device/signedIn';
import { useAuth } from '../../../../session/AuthProvider';
import { useSocket } from '../../../../session/SocketProvider';
import { haptic } from '../../../../utils/haptic';
import { withMyVotes, withVote } from './pollVotes';

/** Votes often arrive together: one reload after the last is enough. */
const BEFORE_RECOUNT_MS = 1500;
const DOUBLE_TAP_MS = 400;

export function usePolls(salon: string) {
  const { user } = useAuth();
  const { onPollCreated, onPollVoted, onPollClosed } = useSocket();
  const polls = useRecord(['salon polls', salon], () => salonPanels.polls(salon), {
    shows: [`salons ${salon}`],
  });
  const update = (uuid: string, apply: (poll: SalonPoll) => SalonPoll) =>
    polls.change((all) => all.map((each) => (each.uuid === uuid ? apply(each) : each)));
  const add = (poll?: SalonPoll) => {
    if (!poll?.uuid) return;
    polls.change((all) => (all.some(({ uuid }) => uuid === poll.uuid) ? all : [poll, ...all]));
  };
  const close = (uuid: string) => update(uuid, (poll) => ({ ...poll, isClosed: true }));

  const recount = useRef<ReturnType<typeof setTimeout>>(undefined);
  const onCreated = useEffectEvent((poll?: SalonPoll) => add(poll));
  const onClosed = useEffectEvent((uuid: string) => close(uuid));
  const onVoted = useEffectEvent((vote: ServerEvents['poll_voted']) => {
    if (!user || [vote.userId, vote.userUuid].includes(user.uuid)) return;
    update(vote.pollUuid, (poll) => withVote(poll, vote.optionIndex));
    // The channel does not tell which earlier vote this one replaces.
    clearTimeout(recount.current);
    recount.current = setTimeout(() => polls.retry(), BEFORE_RECOUNT_MS);
  });
  useEffect(() => {
    const endings = [
      onPollCreated(({ salonUuid, poll }) => salonUuid === salon && onCreated(poll)),
      onPollVoted((vote) => vote.salonUuid === salon && onVoted(vote)),
      onPollClosed(({ salonUuid, pollUuid }) => salonUuid === salon && onClosed(pollUuid)),
    ];
    return () => {
      endings.forEach((end) => end());
      clearTimeout(recount.current);
    };
  }, [salon, onPollCreated, onPollVoted, onPollClosed]);

  return { ...polls, update, add, close };
}

/** Votes are sent one after the other, so that the last press counts. */
const inTurn = inOrder();

/** The chosen options, by poll, of votes that are still being sent. */
type PendingVotes = ReadonlyMap<string, number[]>;
const NONE: PendingVotes = new Map();

/**
 * The member's own votes. They show at once and stay until the service has taken or refused them, also
 * when the polls are loaded meanwhile or another tab is opened. That is why the query cache holds them.
 */
export function useMyVotes(salon: string, polls: ReturnType<typeof usePolls>) {
  const cache = useQueryClient();
  const tellFailure = useFailureToast();
  const pendingKey = ['pending salon votes', salon];
  const { data: pending = NONE } = useQuery<PendingVotes>({
    queryKey: pendingKey,
    queryFn: skipToken,
  });
  const setPending = (apply: (all: PendingVotes) => PendingVotes) =>
    cache.setQueryData<PendingVotes>(pendingKey, (all = NONE) => apply(all));

  const vote = async (poll: string, mine: number[], request: () => Promise<ApiResponse>) => {
    setPending((all) => new Map(all).set(poll, mine));
    const outcome = await inTurn(() => outcomeOf(request()));
    void haptic(isDone(outcome) ? 'light' : 'error');
    if (isDone(outcome)) polls.update(poll, (each) => withMyVotes(each, mine));
    else tellFailure(outcome);
    const queryKey = ['salon polls', salon];
    // An answer that is still on its way may be older than the vote.
    if (!isDone(outcome) || cache.isFetching({ queryKey }))
      await cache.refetchQueries({ queryKey });
    setPending((all) =>
      all.get(poll) === mine ? new Map([...all].filter(([uuid]) => uuid !== poll)) : all,
    );
  };

  const pressed = useRef({ name: '', at: 0 });
  const press = ({ uuid, isMultiple, my_votes: mine = [] }: SalonPoll, option: number) => {
    const { name, at } = pressed.current;
    pressed.current = { name: `${uuid} ${option}`, at: Date.now() };
    // The second half of a double tap would take the vote back.
    if (name === pressed.current.name && Date.now() - at < DOUBLE_TAP_MS) return;
    const isOwn = mine.includes(option);
    const others = mine.filter((each) => each !== option);
    if (isMultiple && isOwn) {
      void vote(uuid, others, () => salonPanels.removeVote(salon, uuid, option));
    } else if (isMultiple) {
      void vote(uuid, [...mine, option], () => salonPanels.vote(salon, uuid, option));
    } else if (isOwn) {
      void vote(uuid, [], () => salonPanels.removeVote(salon, uuid));
    } else {
      void vote(uuid, [option], async () => {
        // The new vote is sent even when the former one could not be removed.
        const removed = await outcomeOf(salonPanels.removeVote(salon, uuid));
        if (isDone(removed)) polls.update(uuid, (each) => withMyVotes(each, []));
        return salonPanels.vote(salon, uuid, option);
      });
    }
  };
  return {
    polls: polls.data?.map((poll) => {
      const mine = pending.get(poll.uuid);
      return mine ? withMyVotes(poll, mine) : poll;
    }),
    press,
    withdraw: ({ uuid }: SalonPoll) =>
      void vote(uuid, [], () => salonPanels.removeVote(salon, uuid)),
  };
}
