import { randomUUID } from 'node:crypto';
import { type Context, Hono } from 'hono';

import type { InventoryScanSession } from '../../src/api/retroactive';
import { conditionNamed } from '../cataloguing/conditionNamed';
import { scanBook, totalsOf, undoInventory } from '../cataloguing/inventory';
import type { InventorySession } from '../cataloguing/tables';
import { ok, readBody, refuse, textOrNull } from '../http';
import { placeNamed } from '../lending/copyChanges';
import { type MemberEnv, staffOnly } from '../signedIn';

const MOST_COPIES = 50;

const openSession = ({ var: { store, member } }: Context<MemberEnv>) =>
  store.inventorySessions.find(({ memberId, isOpen }) => isOpen && memberId === member.id);

/** The session that the path names, while it is open and the member's own. */
function sessionOf(c: Context<MemberEnv>): InventorySession | undefined {
  const session = openSession(c);
  return session?.uuid === c.req.param('uuid') ? session : undefined;
}

const CLOSED = "Cette session d'inventaire n'est plus ouverte.";

export const inventory = new Hono<MemberEnv>();
inventory.use(staffOnly);

inventory.get('/current', (c) => {
  const session = openSession(c);
  if (!session) return ok(c, null);
  const { uuid, title, items } = session;
  return ok<InventoryScanSession>(c, { uuid, title, ...totalsOf(session), items });
});

inventory.post('/start', async (c) => {
  const { store, member } = c.var;
  const { title, depotId, isOrgCenter } = await readBody(c);
  // Asked again after a lost answer: the session that is open already.
  if (openSession(c)) return ok(c);
  const type = depotId ? 'depot' : isOrgCenter ? 'unknown' : 'member';
  const place = placeNamed(store, type, member.id, depotId);
  if (!place) return refuse(c, 400, "Ce point relais n'est pas actif.");
  store.inventorySessions.push({
    uuid: randomUUID(),
    memberId: member.id,
    title: textOrNull(title) ?? 'Session inventaire',
    place,
    isOpen: true,
    items: [],
    copyIds: [],
    titleUuids: [],
  });
  return ok(c);
});

inventory.post('/:uuid/scan', async (c) => {
  const session = sessionOf(c);
  if (!session) return refuse(c, 404, CLOSED, { status: 'error' });
  const { isbn, conditionState, copyCount } = await readBody(c);
  const condition = conditionNamed(conditionState);
  const count = Number(copyCount);
  if (!condition || !(Number.isInteger(count) && count >= 1 && count <= MOST_COPIES)) {
    return refuse(c, 400, `De 1 à ${MOST_COPIES} exemplaires par scan.`, { status: 'error' });
  }
  const item = scanBook(c.var.store, session, String(isbn), condition, count);
  const { status, title, error_message: message } = item;
  // The app lists an accepted scan without a title among the books to add by hand.
  return status === 'created' || status === 'unknown'
    ? ok(c, undefined, { bookTitle: title ?? null, status, message })
    : refuse(c, 409, message ?? '', { bookTitle: title ?? null, status });
});

inventory.post('/:uuid/finalize', (c) => {
  const session = sessionOf(c);
  if (!session) return refuse(c, 404, CLOSED);
  session.isOpen = false;
  return ok(c, undefined, { stats: totalsOf(session), items: session.items });
});

inventory.post('/:uuid/abandon', (c) => {
  const session = sessionOf(c);
  if (!session) return refuse(c, 404, CLOSED);
  session.isOpen = false;
  undoInventory(c.var.store, session);
  return ok(c, undefined, { message: 'Session abandonnée' });
});
