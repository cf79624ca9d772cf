import { skipToken, useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useRef } from 'react';

import type { ApiResponse } from '../../../../api/client';
import { failureOf } from '../../../../api/errors';
import type { ServerEvents } from '../../../../api/realtime';
import { salons, type SalonPoll } from '../../../../api/salons';
import { useAuth } from '../../../../app/AuthProvider';
import { useSocket } from '../../../../app/SocketProvider';
import { useRecord } from '../../../../hooks/useRecord';
import { useFailureToast } from '../../../../hooks/useSend';
import { haptic } from '../../../../utils/haptic';
import { withMyVotes, withVote } from './pollVotes';

/** Votes mostly come several at a time. */
const BEFORE_RECOUNT = 1500;
const DOUBLE_TAP = 400;

/** The salon's polls as others vote in them. */
export function usePolls(salon: string) {
  const { user } = useAuth();
  const { onPollCreated, onPollVoted, onPollClosed } = useSocket();
  const polls = useRecord(['salon polls', salon], () => salons.polls(salon), {
    shows: [`salons ${salon}`, `salonPolls ${salon}`],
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
    // Nobody tells which vote it has taken the place of.
    clearTimeout(recount.current);
    recount.current = setTimeout(() => polls.retry(), BEFORE_RECOUNT);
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

const outcomeOf = (request: Promise<ApiResponse>) =>
  request.catch((error: unknown) => (error instanceof Error ? error : new Error()));

const isSameChoice = (one: number[], other: number[]) =>
  one.length === other.length && one.every((option) => other.includes(option));

let last: Promise<unknown> = Promise.resolve();
/** In the order in which they were pressed: the last press counts. */
function inTurn(request: () => Promise<ApiResponse>) {
  const sent = last.then(() => outcomeOf(request()));
  last = sent;
  return sent;
}

/** What the member has chosen in each poll whose vote is on its way. */
type Wishes = ReadonlyMap<string, number[]>;
const NONE: Wishes = new Map();

/**
 * The member's own votes. They show at once, and hold until the service has taken or refused them,
 * whatever else it says of the polls meanwhile, and also after a look at another tab.
 */
export function useMyVotes(salon: string, polls: ReturnType<typeof usePolls>) {
  const cache = useQueryClient();
  const tellFailure = useFailureToast();
  const wishesKey = ['salon votes on their way', salon];
  const { data: wished = NONE } = useQuery<Wishes>({ queryKey: wishesKey, queryFn: skipToken });
  const setWished = (apply: (all: Wishes) => Wishes) =>
    cache.setQueryData<Wishes>(wishesKey, (all = NONE) => apply(all));

  const vote = async (poll: string, mine: number[], request: () => Promise<ApiResponse>) => {
    setWished((all) => new Map(all).set(poll, mine));
    const outcome = await inTurn(request);
    const isDone = !(outcome instanceof Error) && outcome.success;
    const isLost = outcome instanceof Error && ['cut', 'unknown'].includes(failureOf(outcome));
    void haptic(isDone ? 'light' : 'error');
    if (isDone) polls.update(poll, (each) => withMyVotes(each, mine));
    else if (!isLost) tellFailure(outcome);
    const queryKey = ['salon polls', salon];
    // An answer under way may be older than the vote.
    if (!isDone || cache.isFetching({ queryKey })) await cache.refetchQueries({ queryKey });
    if (isLost) {
      const known = cache.getQueryData<ApiResponse<SalonPoll[]>>(queryKey)?.data;
      const { my_votes: counted = [] } = known?.find(({ uuid }) => uuid === poll) ?? {};
      // The vote may have arrived all the same.
      if (!isSameChoice(counted, mine)) tellFailure(outcome);
    }
    setWished((all) =>
      all.get(poll) === mine ? new Map([...all].filter(([uuid]) => uuid !== poll)) : all,
    );
  };

  const pressed = useRef({ name: '', at: 0 });
  const press = ({ uuid, isMultiple, my_votes: mine = [] }: SalonPoll, option: number) => {
    const { name, at } = pressed.current;
    pressed.current = { name: `${uuid} ${option}`, at: Date.now() };
    // The second half of a double tap would take the vote back.
    if (name === pressed.current.name && Date.now() - at < DOUBLE_TAP) return;
    const isOwn = mine.includes(option);
    const others = mine.filter((each) => each !== option);
    if (isMultiple && isOwn) {
      void vote(uuid, others, () => salons.removeVote(salon, uuid, option));
    } else if (isMultiple) {
      void vote(uuid, [...mine, option], () => salons.vote(salon, uuid, option));
    } else if (isOwn) {
      void vote(uuid, [], () => salons.removeVote(salon, uuid));
    } else {
      void vote(uuid, [option], async () => {
        // Whatever becomes of the former vote: the new one takes its place.
        await outcomeOf(salons.removeVote(salon, uuid));
        return salons.vote(salon, uuid, option);
      });
    }
  };
  return {
    polls: polls.data?.map((poll) => {
      const mine = wished.get(poll.uuid);
      return mine ? withMyVotes(poll, mine) : poll;
    }),
    press,
    withdraw: ({ uuid }: SalonPoll) => void vote(uuid, [], () => salons.removeVote(salon, uuid)),
  };
}
