type Outcome<Value> =
  { status: 'fulfilled'; value: Value } | { status: 'rejected'; reason: unknown };

interface BatchResult<Value> {
  success: number;
  failures: number;
  results: Outcome<Value>[];
}

/** Runs `step` for each item, a few at a time. A step fails by throwing, and does not stop the others. */
export async function promiseBatch<Item, Value>(
  items: readonly Item[],
  step: (item: Item) => Promise<Value>,
  concurrency = 5,
  onProgress?: (finished: number, total: number) => void,
): Promise<BatchResult<Value>> {
  const results: Outcome<Value>[] = [];
  const waiting = [...items.entries()];
  let finished = 0;
  const work = async () => {
    for (let next = waiting.shift(); next; next = waiting.shift()) {
      const [index, item] = next;
      // In a chain, so that a step that throws at once fails like the others.
      results[index] = await Promise.resolve(item)
        .then(step)
        .then(
          (value) => ({ status: 'fulfilled', value }),
          (reason: unknown) => ({ status: 'rejected', reason }),
        );
      finished += 1;
      onProgress?.(finished, items.length);
    }
  };
  await Promise.all(Array.from({ length: Math.min(concurrency, items.length) }, work));
  const success = results.filter(({ status }) => status === 'fulfilled').length;
  return { success, failures: results.length - success, results };
}
