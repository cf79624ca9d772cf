// The way from the phone to the service, on which answers are held back, and the connection is cut.
import WebSocket from 'ws';

import type { Host } from './native/host';

/**
 * 'held': the request leaves for nowhere, and nothing comes back. 'lost': the service acts, but its
 * answer never arrives.
 */
type Instead = 'held' | 'lost' | { afterMs?: number; status?: number; body?: object };

/** What becomes of requests, by how they begin, such as "POST /api/messages". A test may change it at any time. */
export interface Answers {
  [request: string]: Instead;
}

const NEVER = new Promise<never>(() => undefined);
const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

export function openNetwork(answers: Answers) {
  const sockets = new Map<number, WebSocket>();
  let line = new AbortController();
  let running = 0;

  async function ask(url: string, { method, headers }: RequestInit, body?: Uint8Array) {
    const name = `${method} ${url.replace(/^\w+:\/\/[^/]+/, '')}`;
    const instead = answers[Object.keys(answers).find((start) => name.startsWith(start)) ?? ''];
    if (instead === 'held') return NEVER;
    const { signal } = line;
    if (typeof instead === 'object') await pause(instead.afterMs ?? 0);
    running += 1;
    try {
      const answer =
        typeof instead === 'object' && instead.status
          ? Response.json(instead.body, instead)
          : await fetch(url, {
              method,
              headers,
              body: body && Buffer.from(body),
              signal,
            });
      const text = await answer.text();
      if (instead === 'lost') throw new Error('unexpected end of stream');
      return { url, text, status: answer.status, headers: [...answer.headers] };
    } finally {
      running -= 1;
    }
  }

  const socket: Host['socket'] = {
    open(id, url, headers, report) {
      const opened = new WebSocket(url, { headers });
      sockets.set(id, opened);
      opened
        .on('open', () => report('Open', { protocol: '' }))
        .on('message', (data) => report('Message', { type: 'text', data: String(data) }))
        .on('close', (code) => report('Closed', { code, reason: '' }))
        .on('error', (error) => report('Failed', { message: String(error) }));
      if (line.signal.aborted) opened.terminate();
    },
    send: (id, text) => sockets.get(id)?.send(text),
    close: (id) => sockets.get(id)?.close(),
  };

  return {
    socket,
    fetch: ask,
    /** No answer is under way; those that are held back don't count. */
    isQuiet: () => running === 0,
    setOnline(isOnline: boolean) {
      line.abort();
      for (const opened of sockets.values()) opened.terminate();
      if (isOnline) line = new AbortController();
    },
  };
}
