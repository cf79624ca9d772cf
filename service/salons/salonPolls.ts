import { randomUUID } from 'node:crypto';
import { type Context, Hono } from 'hono';

import { ok, readBody, refuse, rowInPath, textOrNull } from '../http';
import { type MemberEnv, membersOnly } from '../signedIn';
import { moderatedSalon, readableSalon, tellSalon } from './salonAccess';
import { pollRecord } from './salonRecords';
import type { StoredPoll, StoredSalon } from './salons';

export const salonPolls = new Hono<MemberEnv>();
salonPolls.use(membersOnly);

const pollsOf = (c: Context<MemberEnv>, { uuid }: StoredSalon) =>
  c.var.store.salonPolls
    .filter(({ salonUuid }) => salonUuid === uuid)
    .sort((a, b) => b.created_at.localeCompare(a.created_at));

const pollOf = (c: Context<MemberEnv>, salon: StoredSalon): StoredPoll =>
  rowInPath(c, pollsOf(c, salon), 'poll', 'Sondage introuvable.');

salonPolls.get('/:salon/polls', (c) =>
  ok(
    c,
    pollsOf(c, readableSalon(c)).map((poll) => pollRecord(poll, c.var.member)),
  ),
);

salonPolls.post('/:salon/polls', async (c) => {
  const { store, member } = c.var;
  const salon = moderatedSalon(c);
  if (salon.isArchived) return refuse(c, 409, 'Ce salon est archivé.');
  const { question, options, isMultiple } = await readBody(c);
  const asked = textOrNull(question);
  const choices = (Array.isArray(options) ? options : []).flatMap(
    (option) => textOrNull(option) ?? [],
  );
  if (!asked || choices.length < 2) {
    return refuse(c, 400, 'Un sondage a une question et au moins deux réponses.');
  }
  const poll: StoredPoll = {
    uuid: randomUUID(),
    salonUuid: salon.uuid,
    memberId: member.id,
    question: asked,
    options: choices,
    isMultiple: isMultiple === true,
    isClosed: false,
    votes: [],
    created_at: new Date().toISOString(),
  };
  store.salonPolls.push(poll);
  const record = pollRecord(poll, member);
  tellSalon(store, salon, 'poll_created', { poll: record });
  return ok(c, record);
});

salonPolls.post('/:salon/polls/:poll/vote', async (c) => {
  const { store, member } = c.var;
  const salon = readableSalon(c);
  const poll = pollOf(c, salon);
  const { optionIndex } = await readBody(c);
  if (poll.isClosed) return refuse(c, 409, 'Ce sondage est clos.');
  if (typeof optionIndex !== 'number' || !poll.options[optionIndex]) {
    return refuse(c, 400, 'Réponse inconnue.');
  }
  const isOwn = (vote: { memberId: number }) => vote.memberId === member.id;
  if (poll.votes.some((vote) => isOwn(vote) && vote.optionIndex === optionIndex)) return ok(c);
  if (!poll.isMultiple) poll.votes = poll.votes.filter((vote) => !isOwn(vote));
  poll.votes.push({ memberId: member.id, optionIndex });
  tellSalon(store, salon, 'poll_voted', {
    pollUuid: poll.uuid,
    optionIndex,
    userUuid: member.uuid,
  });
  return ok(c);
});

/** Removes a vote of the member, or all of them when the request names no option. */
salonPolls.delete('/:salon/polls/:poll/vote', async (c) => {
  const poll = pollOf(c, readableSalon(c));
  const { optionIndex } = await readBody(c);
  if (poll.isClosed) return refuse(c, 409, 'Ce sondage est clos.');
  poll.votes = poll.votes.filter(
    (vote) =>
      vote.memberId !== c.var.member.id ||
      (typeof optionIndex === 'number' && vote.optionIndex !== optionIndex),
  );
  return ok(c);
});

salonPolls.patch('/:salon/polls/:poll/close', (c) => {
  const salon = moderatedSalon(c);
  const poll = pollOf(c, salon);
  poll.isClosed = true;
  tellSalon(c.var.store, salon, 'poll_closed', { pollUuid: poll.uuid });
  return ok(c);
});
