/** The bodies of the requests that were sent since `interrupt`, by their method. */
export const bodiesOf = (method: string): unknown[] =>
  jest
    .mocked(fetch)
    .mock.calls.flatMap(([, init]) =>
      init?.method === method ? [JSON.parse(String(init.body))] : [],
    );
