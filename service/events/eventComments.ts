import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';

import type { EventComment } from '../../src/api/events';
import { ok, readTexts, refuse, rowInPath } from '../http';
import { accountById, publicName } from '../members/accounts';
import { type MemberEnv, membersOnly } from '../signedIn';
import { eventOf } from './eventRecords';

const MOST_LETTERS = 500;

export const eventComments = new Hono<MemberEnv>();
eventComments.use(membersOnly);

eventComments.get('/:event/comments', (c) => {
  const { store } = c.var;
  const rows = eventOf(c).comments.map(({ memberId, ...comment }): EventComment => {
    const author = accountById(store, memberId);
    return {
      ...comment,
      author_uuid: author?.uuid,
      author_name: publicName(author),
      author_avatar: author?.avatar_url,
    };
  });
  return ok(c, rows.toReversed());
});

eventComments.post('/:event/comments', async (c) => {
  const event = eventOf(c);
  const body = (await readTexts(c, 'body')).body.trim();
  if (!event.allow_comments) return refuse(c, 409, 'Les commentaires sont fermés.');
  if (!body || body.length > MOST_LETTERS) {
    return refuse(c, 400, `Écrivez de 1 à ${MOST_LETTERS} caractères.`);
  }
  const created = new Date().toISOString();
  event.comments.push({ uuid: randomUUID(), memberId: c.var.member.id, body, created_at: created });
  return ok(c);
});

eventComments.delete('/:event/comments/:comment', (c) => {
  const event = eventOf(c);
  const comment = rowInPath(c, event.comments, 'comment', 'Commentaire introuvable.');
  if (comment.memberId !== c.var.member.id) {
    return refuse(c, 409, 'Ce commentaire est celui d’un autre membre.');
  }
  event.comments = event.comments.filter((other) => other !== comment);
  return ok(c);
});
