import type { SalonPoll } from '../../../../api/salonPanels';

const numberOf = (count: unknown) => Number(count) || 0;

export function withVote(poll: SalonPoll, optionIndex: number, by: 1 | -1 = 1): SalonPoll {
  const { votes = [], total_votes: total } = poll;
  const known = votes.find((each) => each.optionIndex === optionIndex);
  const counted = {
    userReacted: false,
    ...known,
    optionIndex,
    count: Math.max(0, numberOf(known?.count) + by),
  };
  return {
    ...poll,
    votes: known ? votes.map((each) => (each === known ? counted : each)) : [...votes, counted],
    total_votes: total && Math.max(0, numberOf(total) + by),
  };
}

export function withMyVotes(poll: SalonPoll, mine: readonly number[]): SalonPoll {
  const before = poll.my_votes ?? [];
  const without = before
    .filter((option) => !mine.includes(option))
    .reduce((all, option) => withVote(all, option, -1), poll);
  const counted = mine
    .filter((option) => !before.includes(option))
    .reduce((all, option) => withVote(all, option), without);
  const votes = counted.votes?.map((each) => ({
    ...each,
    userReacted: mine.includes(each.optionIndex),
  }));
  return { ...counted, votes, my_votes: [...mine] };
}

/** Percentages are of the votes, not of the voters: a member can have several votes. */
export function pollFigures({
  options = [],
  votes = [],
  my_votes: mine = [],
  total_votes,
}: SalonPoll) {
  const total = numberOf(total_votes) || votes.reduce((sum, { count }) => sum + numberOf(count), 0);
  return {
    total,
    options: options.map((text, index) => {
      const count = numberOf(votes.find(({ optionIndex }) => optionIndex === index)?.count);
      return {
        text,
        index,
        count,
        percentage: total && Math.round((100 * count) / total),
        isOwn: mine.includes(index),
      };
    }),
  };
}
