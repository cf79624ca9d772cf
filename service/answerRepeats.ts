import { createMiddleware } from 'hono/factory';

import { MINUTE } from '../src/utils/durations';
import type { Env } from './http';

interface Change {
  sent: string;
  answer: string;
  at: number;
}

/** The app acts on further fields of a refusal, such as a `code`: refusals with them are passed on. */
const isPlainRefusal = (answer: object) =>
  Object.keys(answer).every((field) => ['success', 'message'].includes(field));

/** Hand-over codes are not given again here: they may have been used since. */
const holdsCode = (answer: string) => answer.includes('"token":');

/** Phones also ask by POST who is online. */
const isQuestion = (method: string, url: string) =>
  method === 'GET' || url.endsWith('/presence/query');

/** Each request adds days, so a second extension is not a repeat of the first. */
const addsDays = (url: string) => url.endsWith('/extend');

/**
 * A phone that has lost the answer to a change sends the change again. When the service refuses it, because it was
 * made the first time, the phone gets the first answer. Whether the association's own service does so is not known.
 */
export function answerRepeats() {
  const latest = new Map<string, Change>();
  return createMiddleware<Env>(async (c, next) => {
    const { method, url } = c.req;
    const session = c.req.header('authorization');
    const isUpload = c.req.header('content-type')?.startsWith('multipart/');
    if (isQuestion(method, url) || !session || isUpload || addsDays(url)) return next();
    const sent = [method, url, await c.req.text()].join(' ');
    await next();
    const answer = await c.res.clone().text();
    const before = latest.get(session);
    if (c.res.ok) latest.set(session, { sent, answer, at: Date.now() });
    else if (before?.sent !== sent || Date.now() - before.at > MINUTE) return;
    else if (holdsCode(before.answer)) return;
    else if ([404, 409].includes(c.res.status) && isPlainRefusal(JSON.parse(answer) as object))
      c.res = new Response(before.answer, { headers: { 'Content-Type': 'application/json' } });
  });
}
