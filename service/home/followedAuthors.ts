/*
 * Lets a signed-in member follow an author, stop following, and ask whether they do. The three
 * routes work on rows that pair a member's id with an author's name, compared exactly, so another
 * spelling is another author.
 */
import { Hono } from 'hono';

import { ok, readTexts, refuse } from '../http';
import type { Account } from '../members/members';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Store } from '../store';

export const followedAuthors = new Hono<MemberEnv>();
followedAuthors.use(membersOnly);

const isFollowed = (store: Store, { id }: Account, author: string) =>
  store.followedAuthors.some((row) => row.memberId === id && row.author === author);

followedAuthors.get('/check', (c) => {
  const { store, member } = c.var;
  return ok(c, { followed: isFollowed(store, member, c.req.query('author') ?? '') });
});

followedAuthors.post('/', async (c) => {
  const { store, member } = c.var;
  const { author } = await readTexts(c, 'author');
  if (!author) return refuse(c, 400, 'Auteur manquant.');
  // Following twice succeeds but keeps one row.
  if (!isFollowed(store, member, author)) {
    store.followedAuthors.push({ memberId: member.id, author });
  }
  return ok(c);
});

followedAuthors.delete('/', async (c) => {
  const { store, member } = c.var;
  const { author } = await readTexts(c, 'author');
  // A row goes only when both member and author match. Removing an author who is not followed also
  // succeeds.
  store.followedAuthors = store.followedAuthors.filter(
    (row) => row.memberId !== member.id || row.author !== author,
  );
  return ok(c);
});
