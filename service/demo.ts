import { Hono } from 'hono';

import type { ServerEvent } from '../src/api/realtime';
import { HOUR } from '../src/utils/durations';
import { type Env, ok, readBody, refuse } from './http';
import { accountByPhone } from './members/accounts';
import type { Store } from './store';
import { resetStore } from './subjects';

/**
 * Lets hours pass for loans, queues, transfers and meetings by moving their dates back. The real clock stays, so
 * phones agree with the service and no session ends.
 */
export function passTime(store: Store, hours: number): void {
  const dated = [
    store.loans,
    store.reservations,
    store.handoverCodes,
    store.queueClock,
    store.moves,
    store.copyTransfers,
    store.relayTransfers,
    store.relayBatches,
    store.riddleStart,
    store.livingSessions,
  ];
  for (const row of dated.flat()) {
    for (const [name, value] of Object.entries(row)) {
      if (!/_(at|date)$/.test(name) || typeof value !== 'string' || !value) continue;
      const before = new Date(Date.parse(value) - hours * HOUR);
      Object.assign(row, { [name]: before.toISOString() });
    }
  }
}

/** Reads SMS codes, sends events and lets time pass: for people and tests on this machine only. */
export const demo = new Hono<Env>();

demo.use((c, next) => {
  const socket = c.env?.incoming?.socket;
  // A machine that calls itself has the same address at both ends.
  const isHere = !socket || (socket.remoteAddress && socket.remoteAddress === socket.localAddress);
  return isHere ? next() : Promise.resolve(refuse(c, 403, 'Réservé à cette machine.'));
});

demo.get('/sms', (c) => {
  const { store } = c.var;
  const account = accountByPhone(store, c.req.query('phone') ?? '');
  const last = store.codes.filter(({ accountId }) => accountId === account?.id).at(-1);
  return last ? c.json({ code: last.code }) : refuse(c, 404, 'Aucun SMS pour ce numéro.');
});

demo.post('/emit', async (c) => {
  const { store } = c.var;
  const { to, event, payload } = await readBody(c);
  const account = accountByPhone(store, String(to));
  if (!account || typeof event !== 'string') {
    return refuse(c, 400, 'Destinataire ou événement inconnu.');
  }
  store.channel.emitTo(account.uuid, event as ServerEvent, payload as never);
  return ok(c);
});

/** Makes the catalogue's list answer for some `seconds` that it gets too many requests. */
demo.post('/rush', async (c) => {
  const { seconds } = await readBody(c);
  c.var.store.busyUntil = Date.now() + (Number(seconds) || 4) * 1000;
  return ok(c);
});

demo.post('/clock', async (c) => {
  const { hours } = await readBody(c);
  if (!(Number(hours) > 0)) return refuse(c, 400, "Nombre d'heures manquant.");
  const { store } = c.var;
  passTime(store, Number(hours));
  // Access tokens last for minutes: phones renew theirs at the next request.
  store.sessions.forEach((session) =>
    session.accessTokens.forEach((token) => Object.assign(token, { endsAt: 0 })),
  );
  return ok(c);
});

demo.post('/reset', (c) => {
  resetStore(c.var.store);
  return ok(c);
});
