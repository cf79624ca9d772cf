type Reply = { status?: number; body?: unknown } | Error;

export interface SentRequest {
  path: string;
  method: string;
  authorization?: string;
  /** By which the phone names its own session. */
  refreshToken?: string;
  body?: unknown;
}

/** Replaces the network: `reply` answers each request, and `sent` tells what was asked. */
export function scriptedFetch(reply: (request: SentRequest) => Reply | Promise<Reply>) {
  const sent: SentRequest[] = [];
  globalThis.fetch = async (address, init = {}) => {
    const headers = new Headers(init.headers);
    const request: SentRequest = {
      path: String(address).replace(/^https?:\/\/[^/]+/, ''),
      method: init.method ?? 'GET',
      authorization: headers.get('authorization') ?? undefined,
      refreshToken: headers.get('x-tezi-refresh-token') ?? undefined,
      body: typeof init.body === 'string' ? JSON.parse(init.body) : undefined,
    };
    sent.push(request);
    const answer = await reply(request);
    if (answer instanceof Error) throw answer;
    const { status = 200, body = { success: true } } = answer;
    return new Response(typeof body === 'string' ? body : JSON.stringify(body), { status });
  };
  return sent;
}
