import { Hono } from 'hono';

import { copyRecord } from '../bookRecords';
import { copiesAt, keptCopies } from '../catalogue';
import { type Env, ok, readBody, readTexts, refuse } from '../http';
import { ownRecord } from '../records';
import { adminsOnly, membersOnly, signedIn } from '../signedIn';
import { accountByUuid, notify } from '../store';

const isBetween = (value: unknown, limit: number) =>
  typeof value === 'number' && Math.abs(value) <= limit;

export const members = new Hono<Env>();

members.get('/users/stats', (c) => {
  const { accounts, copies, loans } = c.var.store;
  return ok(c, {
    members_count: accounts.filter(({ status }) => status === 'active').length,
    books_count: copies.filter((copy) => !copy.withdrawal_status).length,
    exchanges_count: loans.filter((loan) => loan.status === 'returned').length,
  });
});

members.patch('/users/me', membersOnly, async (c) => {
  const { store, member } = c.var;
  const { latitude, longitude, city } = await readBody(c);
  if (!isBetween(latitude, 90) || !isBetween(longitude, 180)) {
    return refuse(c, 400, 'Position invalide.');
  }
  Object.assign(member, { latitude, longitude });
  if (typeof city === 'string' && city.trim()) member.city = city.trim();
  return ok(c, ownRecord(store, member), { message: 'Profil mis à jour.' });
});

members.post('/users/me/push-token', signedIn, async (c) => {
  const { token } = await readTexts(c, 'token');
  if (!token) return refuse(c, 400, 'Jeton manquant.');
  c.var.store.pushTokens.set(token, c.var.member.id);
  return ok(c);
});

members.delete('/users/me/push-token', signedIn, async (c) => {
  const { token } = await readTexts(c, 'token');
  const { store, member } = c.var;
  if (store.pushTokens.get(token) === member.id) store.pushTokens.delete(token);
  return ok(c);
});

members.get('/users/:uuid/books', membersOnly, (c) => {
  const { store } = c.var;
  const holder = accountByUuid(store, c.req.param('uuid'));
  if (!holder) return refuse(c, 404, 'Membre introuvable.');
  const held = copiesAt(keptCopies(store), { type: 'member', id: holder.id });
  return ok(c, held.map(copyRecord));
});

members.post('/presence/query', signedIn, async (c) => {
  const { uuids } = await readBody(c);
  const asked = Array.isArray(uuids) ? uuids.slice(0, 200).map(String) : [];
  return ok(c, { online: asked.filter((uuid) => c.var.store.channel.isOnline(uuid)) });
});

members.patch('/admin/members/:uuid/approve', adminsOnly, (c) => {
  const { store } = c.var;
  const account = accountByUuid(store, c.req.param('uuid'));
  if (!account) return refuse(c, 404, 'Membre introuvable.');
  if (account.status !== 'pending_admin') {
    return refuse(c, 409, "Cette inscription n'est pas en attente.");
  }
  account.status = 'active';
  notify(store, account, {
    type: 'account_update',
    title: 'Bienvenue',
    body: 'Votre inscription est validée. Bonnes lectures !',
  });
  return ok(c, undefined, { message: `L'inscription de ${account.name} est validée.` });
});
