import { createMiddleware } from 'hono/factory';

import { MINUTE } from '../src/utils/durations';
import type { Env } from './http';

interface Change {
  sent: string;
  answer: string;
  at: number;
}

/** A refusal with more than a message, such as a `code`, tells the app what the matter is. */
const isPlainRefusal = (answer: object) =>
  Object.keys(answer).every((field) => ['success', 'message'].includes(field));

/** The code may have been used since, and a valid one is given again anyway. */
const holdsCode = (answer: string) => answer.includes('"token":');

/** Phones also ask by POST who is online. */
const isQuestion = (method: string, url: string) =>
  method === 'GET' || url.endsWith('/presence/query');

/** Days are added each time: after an extension, a refused one is not its repeat. */
const addsDays = (url: string) => url.endsWith('/extend');

/**
 * A phone that has lost the answer to a change sends it again. Where the repeat is refused, since the change is made,
 * the phone gets the first answer.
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
