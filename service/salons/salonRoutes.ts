import { randomUUID } from 'node:crypto';
import { type Context, Hono } from 'hono';

import type { ActivePoll, TrendingSalonMessage } from '../../src/api/salons';
import { DAY } from '../../src/utils/durations';
import { folded } from '../folded';
import { ok, readBody, refuse, textOrNull } from '../http';
import { accountById } from '../members/accounts';
import { type MemberEnv, membersOnly } from '../signedIn';
import { mayRead, moderatedSalon, salonOf } from './salonAccess';
import { messagesOf, salonRecord, wholeSalon } from './salonRecords';
import type { StoredSalon } from './salons';

export const salonRoutes = new Hono<MemberEnv>();
salonRoutes.use(membersOnly);

/** Sends the salons with the latest messages first. `offset` counts rows, not pages. */
function list(c: Context<MemberEnv>, rows: StoredSalon[]) {
  const { store, member } = c.var;
  const limit = Math.min(Number(c.req.query('limit')) || 20, 100);
  const offset = Math.max(Number(c.req.query('offset')) || 0, 0);
  const records = rows
    .map((salon) => salonRecord(store, salon, member))
    .sort((a, b) =>
      (b.last_activity ?? b.created_at ?? '').localeCompare(a.last_activity ?? a.created_at ?? ''),
    );
  const pagination = { total: rows.length, hasMore: offset + limit < rows.length };
  return ok(c, records.slice(offset, offset + limit), { pagination });
}

salonRoutes.get('/', (c) => {
  const wanted = folded(c.req.query('q') ?? '');
  const found = c.var.store.salons.filter(({ name, theme }) =>
    folded(`${name} ${theme}`).includes(wanted),
  );
  return list(c, found);
});

salonRoutes.get('/mine', (c) =>
  list(
    c,
    c.var.store.salons.filter(({ roles }) => roles.has(c.var.member.id)),
  ),
);

type Written = Pick<StoredSalon, 'name' | 'theme' | 'description' | 'isPrivate'>;

function readSalon(body: Record<string, unknown>): Written | string {
  const name = textOrNull(body.name);
  const theme = textOrNull(body.theme) ?? '';
  const description = textOrNull(body.description) ?? '';
  if (!name) return 'Donnez un nom au salon.';
  if (name.length > 100 || theme.length > 255 || description.length > 1000) {
    return 'Ce texte est trop long.';
  }
  return { name, theme, description, isPrivate: body.is_private === true || body.is_private === 1 };
}

salonRoutes.post('/', async (c) => {
  const { store, member } = c.var;
  const text = readSalon(await readBody(c));
  if (typeof text === 'string') return refuse(c, 400, text);
  const salon: StoredSalon = {
    ...text,
    uuid: randomUUID(),
    isArchived: false,
    creatorId: member.id,
    created_at: new Date().toISOString(),
    roles: new Map([[member.id, 'moderator']]),
    invitations: new Map(),
    excluded: new Set(),
    readAt: new Map(),
    book: null,
    tags: [],
  };
  store.salons.push(salon);
  return ok(c, { uuid: salon.uuid });
});

salonRoutes.get('/trending', (c) => {
  const { store, member } = c.var;
  const days = Number(c.req.query('days')) || 14;
  const since = new Date(Date.now() - days * DAY).toISOString();
  const answers = (uuid: string) =>
    store.salonMessages.filter(({ replyToUuid }) => replyToUuid === uuid).length;
  const talked = store.salons
    .filter((salon) => mayRead(salon, member) && !salon.isPrivate)
    .flatMap((salon) =>
      messagesOf(store, salon)
        .filter(({ created_at: at }) => at > since)
        .map((message) => ({ salon, message, replies: answers(message.uuid) })),
    )
    .filter(({ message, replies }) => message.reactions.length + replies > 0)
    .sort(
      (a, b) => b.message.reactions.length + b.replies - (a.message.reactions.length + a.replies),
    );
  return ok<TrendingSalonMessage[]>(
    c,
    talked.slice(0, Number(c.req.query('limit')) || 5).map(({ salon, message, replies }) => {
      const author = accountById(store, message.memberId);
      return {
        message_uuid: message.uuid,
        salon_uuid: salon.uuid,
        salon_name: salon.name,
        salon_theme: salon.theme,
        author_name: author?.name,
        author_avatar: author?.avatar_url ?? null,
        content: message.content,
        reaction_count: message.reactions.length,
        reply_count: replies,
        created_at: message.created_at,
      };
    }),
  );
});

/** The newest poll of the member's salons that still waits for their answer. */
salonRoutes.get('/active-poll', (c) => {
  const { store, member } = c.var;
  const salons = new Map(
    store.salons
      .filter(({ roles, isArchived }) => roles.has(member.id) && !isArchived)
      .map(({ uuid, name }) => [uuid, name]),
  );
  const [poll] = store.salonPolls
    .filter(({ isClosed, salonUuid }) => !isClosed && salons.has(salonUuid))
    .filter(({ votes }) => !votes.some(({ memberId }) => memberId === member.id))
    .sort((a, b) => b.created_at.localeCompare(a.created_at));
  if (!poll) return c.json({ success: true, data: null });
  return ok<ActivePoll>(c, {
    uuid: poll.uuid,
    salon_uuid: poll.salonUuid,
    salon_name: salons.get(poll.salonUuid),
    question: poll.question,
    options: poll.options,
    is_multiple: poll.isMultiple ? 1 : 0,
  });
});

salonRoutes.get('/:salon', (c) => ok(c, wholeSalon(c.var.store, salonOf(c), c.var.member)));

salonRoutes.patch('/:salon', async (c) => {
  const salon = moderatedSalon(c);
  const body = await readBody(c);
  if ('is_archived' in body) {
    salon.isArchived = body.is_archived === true || body.is_archived === 1;
    return ok(c);
  }
  const text = readSalon(body);
  if (typeof text === 'string') return refuse(c, 400, text);
  Object.assign(salon, text);
  return ok(c);
});

salonRoutes.patch('/:salon/tags', async (c) => {
  const salon = moderatedSalon(c);
  const { tags } = await readBody(c);
  if (!Array.isArray(tags)) return refuse(c, 400, 'Étiquettes manquantes.');
  salon.tags = tags.map(String).slice(0, 20);
  return ok(c);
});
