type Answer = () => Promise<Response>;
type Reply = Response | Promise<Response> | undefined;

/**
 * The service goes on answering, but for the requests that `reply` takes, named as in "GET /api/books".
 * Gives the list of all requests.
 */
export function interrupt(reply: (request: string, answer: Answer) => Reply = () => undefined) {
  const asked: string[] = [];
  const network = globalThis.fetch;
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (address, init) => {
    const path = String(address).replace('http://localhost', '');
    const request = `${init?.method ?? 'GET'} ${path}`;
    asked.push(request);
    const answer = () => network(address, init);
    return reply(request, answer) ?? answer();
  });
  return asked;
}

/** For `interrupt`: the service does what is asked, but its answer gets lost. */
export const loseAnswer = (answer: Answer): Promise<Response> =>
  answer().then(() => Promise.reject(new TypeError('Network request failed')));
