import { appendGoalChange, loadGoalHistory } from './goalHistory';

const targetsOf = async (year: number) => (await loadGoalHistory(year)).map(({ target }) => target);

test('a year keeps its last fifty goals; the next one begins anew', async () => {
  for (let target = 1; target <= 51; target += 1) await appendGoalChange(target, 2026);
  await appendGoalChange(51, 2026);
  const kept = await targetsOf(2026);
  expect(kept).toHaveLength(50);
  expect([kept[0], kept.at(-1)]).toEqual([2, 51]);
  expect(await targetsOf(2027)).toEqual([]);
  await appendGoalChange(12, 2027);
  expect(await targetsOf(2027)).toEqual([12]);
  expect(await targetsOf(2026)).toEqual([]);
});
