import { promiseBatch } from './promiseBatch';

test('at most so many steps run together, and a failing one stops nobody', async () => {
  let running = 0;
  let most = 0;
  const progress: number[] = [];
  const step = async (item: number) => {
    running += 1;
    most = Math.max(most, running);
    await new Promise((resolve) => setTimeout(resolve, 10 - item));
    running -= 1;
    if (item % 3 === 0) throw new Error('no');
    return item;
  };
  const { success, failures, results } = await promiseBatch(
    [1, 2, 3, 4, 5, 6, 7],
    step,
    5,
    (finished) => progress.push(finished),
  );
  expect([success, failures, most]).toEqual([5, 2, 5]);
  expect(progress).toEqual([1, 2, 3, 4, 5, 6, 7]);
  expect(results.map((each) => (each.status === 'fulfilled' ? each.value : null))).toEqual([
    ...[1, 2, null, 4, 5, null, 7],
  ]);
});

test('nothing to do, and a step that throws at once', async () => {
  expect(await promiseBatch([], () => Promise.reject())).toMatchObject({ success: 0, failures: 0 });
  const fail = () => {
    throw new Error();
  };
  expect(await promiseBatch([1, 2], fail)).toMatchObject({ success: 0, failures: 2 });
});
