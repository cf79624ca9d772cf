import type { SalonPoll } from '../../../../api/salonPanels';
import { pollFigures, withMyVotes, withVote } from './pollVotes';

const poll = (counts: number[], more: Partial<SalonPoll> = {}): SalonPoll => ({
  uuid: 'p',
  question: 'Quand ?',
  options: ['Samedi', 'Dimanche', 'Lundi'],
  isMultiple: false,
  isClosed: false,
  votes: counts.map((count, optionIndex) => ({ optionIndex, count, userReacted: false })),
  ...more,
});
const shown = (record: SalonPoll) => {
  const { total, options } = pollFigures(record);
  return [total, ...options.map(({ count, percentage }) => `${count} · ${percentage}%`)];
};

test.each<[string, SalonPoll, (number | string)[]]>([
  ['without a total', poll([2, 1]), [3, '2 · 67%', '1 · 33%', '0 · 0%']],
  ['nobody has voted', poll([]), [0, '0 · 0%', '0 · 0%', '0 · 0%']],
  ['halves go up', poll([1, 7], { total_votes: 8 }), [8, '1 · 13%', '7 · 88%', '0 · 0%']],
  [
    'a vote moves the total',
    withVote(poll([1], { total_votes: 1 }), 1),
    [2, '1 · 50%', '1 · 50%', '0 · 0%'],
  ],
  [
    'a changed vote leaves the total',
    withMyVotes(poll([2, 1], { total_votes: 3, my_votes: [0] }), [2]),
    [3, '1 · 33%', '1 · 33%', '1 · 33%'],
  ],
  [
    'one that the service has counted already counts once',
    withMyVotes(poll([2, 1], { total_votes: 3, my_votes: [1] }), [1]),
    [3, '2 · 67%', '1 · 33%', '0 · 0%'],
  ],
])('%s', (_case, record, figures) => expect(shown(record)).toEqual(figures));
