/*
 * Stores friendships and answers the calls that list, search, request, accept, refuse and end
 * them. Two members share at most one row, which goes from pending to accepted or is removed; no
 * row means no link. Handlers that change a row also settle the old notification or send a new
 * one, so both must stay in step. What is shown of other members passes through `summaryFor`,
 * which applies their privacy. The export at the end supplies the first rows and mounts the routes
 * for friends, follows and profiles.
 */
import { Hono } from 'hono';

import type { FriendRequest, FriendshipStatus } from '../../src/api/friends';
import { daysAgo } from '../demoValues';
import { folded, wordsOf } from '../folded';
import { ok, okPage, readTexts, refuse, rowInPath } from '../http';
import { accountById, accountByUuid } from '../members/accounts';
import { markSettled, notify } from '../notifications/notify';
import { preferencesOf } from '../preferences/preferencesOf';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Subject } from '../store';
import { type Follow, follows } from './follows';
import { friendshipOf, showsProfileTo, statusBetween } from './friendship';
import { mayWriteTo } from './mayWriteTo';
import { summaryFor } from './memberSummary';
import { publicProfile } from './publicProfile';

/**
 * The direction is kept after acceptance, but then no longer matters: readers of accepted rows
 * look for a member on either side. While pending, it decides who may answer and who may withdraw.
 */
interface Friendship {
  requesterId: number;
  receiverId: number;
  status: 'pending' | 'accepted';
  created_at: string;
}

const routes = new Hono<MemberEnv>();
routes.use(membersOnly);

routes.get('/', (c) => {
  const { store, member } = c.var;
  // The member may be on either side of a row, so the friend is whichever id is not theirs. Rows
  // whose account is missing are dropped before sorting by name.
  const friends = store.friendships
    .filter(({ status }) => status === 'accepted')
    .filter(({ requesterId, receiverId }) => [requesterId, receiverId].includes(member.id))
    .flatMap(
      ({ requesterId: one, receiverId: other }) =>
        accountById(store, one === member.id ? other : one) ?? [],
    )
    .sort((a, b) => a.name.localeCompare(b.name, 'fr'))
    .map((friend) => summaryFor(member, store, friend));
  // Pages are built only when the caller asks for one; otherwise the whole list is sent.
  return c.req.query('page') ? okPage(c, friends) : ok(c, friends);
});

routes.get('/requests', (c) => {
  const { store, member } = c.var;
  // Only received requests are listed, newest first. ISO timestamps compare correctly as text.
  const requests = store.friendships
    .filter(({ receiverId, status }) => receiverId === member.id && status === 'pending')
    .sort((a, b) => b.created_at.localeCompare(a.created_at));
  return okPage<FriendRequest>(
    c,
    requests.flatMap(({ requesterId, created_at }) => {
      const requester = accountById(store, requesterId);
      if (!requester) return [];
      // If the requester hides their profile, the summary has no city, so `city` stays undefined
      // here.
      const { uuid, name, city, avatar_url } = summaryFor(member, store, requester);
      return { requester_uuid: uuid, uuid, name, city, avatar_url, created_at };
    }),
  );
});

routes.get('/search-public', (c) => {
  const { store, member } = c.var;
  const words = wordsOf(c.req.query('q') ?? '');
  // Members are mentioned by the start of a name, never by their town.
  const isMention = c.req.query('mention') === '1';
  // `showsProfileTo` takes the profile's owner before the reader. Members who hide their profile
  // from this reader are left out entirely, rather than listed with a short summary.
  const found = store.accounts
    .filter((account) => account.status === 'active' && account !== member)
    .filter((account) => showsProfileTo(store, account, member))
    .filter(({ name, pseudo, city }) => {
      // The space put before the name gives its first word the same lead as later words. In a
      // mention, "ra" then matches "jean rakoto" but not "andrasoa", while a plain search finds
      // both.
      const known = folded(` ${name} ${pseudo ?? ''} ${(!isMention && city) || ''}`);
      // All the words must match, in any order. Without words, `every` is true and the remaining
      // accounts all pass.
      return words.every((word) => known.includes(isMention ? ` ${word}` : word));
    })
    .sort((a, b) => a.name.localeCompare(b.name, 'fr'));
  return okPage(
    c,
    found.map((account) => ({
      ...summaryFor(member, store, account),
      friendship_status: statusBetween(store, member, account),
    })),
  );
});

routes.get('/status/:uuid', (c) => {
  const { store, member } = c.var;
  const other = rowInPath(c, store.accounts, 'uuid', 'Utilisateur introuvable.');
  const status = statusBetween(store, member, other);
  return ok<FriendshipStatus>(c, { status, messagingAllowed: mayWriteTo(store, member, other) });
});

routes.post('/:uuid', (c) => {
  const { store, member } = c.var;
  const other = accountByUuid(store, c.req.param('uuid'));
  if (!other || other === member) return refuse(c, 404, 'Utilisateur introuvable.');
  const data = { friendUuid: member.uuid };
  // The status is seen from the caller's side, so one route covers both a new request and a reply
  // to a waiting one.
  switch (statusBetween(store, member, other)) {
    case 'accepted':
      return refuse(c, 409, 'Vous êtes déjà amis.');
    case 'pending_sent':
      return refuse(c, 409, 'Votre demande est déjà envoyée.');
    case 'pending_received':
      // Asking someone who has already asked you accepts their request, instead of adding a second
      // row in the other direction. The status implies that the row exists; the empty object only
      // satisfies the type.
      Object.assign(friendshipOf(store, member, other) ?? {}, { status: 'accepted' });
      markSettled(store, /^friend_request$/, [other.uuid], member.id);
      notify(store, other, {
        type: 'friend_accepted',
        title: "Demande d'ami acceptée",
        body: `${member.name} a accepté votre demande.`,
        data,
      });
      return ok(c, undefined, { message: 'Vous êtes maintenant amis.' });
    default:
      // The preference is read only for new requests, so one that is already pending can still be
      // accepted after it is switched off.
      if (!preferencesOf(store, other).privacy_allow_friend_requests) {
        return refuse(c, 409, `${other.name} ne reçoit pas de demandes d'ami.`);
      }
      // Reached only when no row links the two, which keeps one row per pair. `friendshipOf`
      // returns the first match and relies on that.
      store.friendships.push({
        requesterId: member.id,
        receiverId: other.id,
        status: 'pending',
        created_at: new Date().toISOString(),
      });
      notify(store, other, {
        type: 'friend_request',
        title: "Demande d'ami",
        body: `${member.name} souhaite devenir votre ami.`,
        data,
      });
      return ok(c, undefined, { message: "Demande d'ami envoyée." });
  }
});

routes.patch('/:uuid/respond', async (c) => {
  const { store, member } = c.var;
  const requester = accountByUuid(store, c.req.param('uuid'));
  // Matching the receiver to the caller stops members from accepting a request they sent
  // themselves. An unknown uuid gives an undefined id, which matches no row and is refused below.
  const request = store.friendships.find(
    (row) =>
      row.requesterId === requester?.id && row.receiverId === member.id && row.status === 'pending',
  );
  if (!requester || !request) return refuse(c, 409, "Cette demande n'est plus en attente.");
  const { action } = await readTexts(c, 'action');
  // The action is checked before anything changes, so an unknown answer leaves the request and its
  // notification as they were.
  if (action !== 'accept' && action !== 'reject') return refuse(c, 400, 'Réponse inconnue.');
  markSettled(store, /^friend_request$/, [requester.uuid], member.id);
  if (action === 'reject') {
    // A refusal leaves no trace in the rows: the status returns to "none", and the requester may
    // ask again.
    store.friendships = store.friendships.filter((row) => row !== request);
    return ok(c, undefined, { message: "Demande d'ami refusée." });
  }
  request.status = 'accepted';
  notify(store, requester, {
    type: 'friend_accepted',
    title: "Demande d'ami acceptée",
    body: `${member.name} a accepté votre demande.`,
    data: { friendUuid: member.uuid },
  });
  return ok(c, undefined, { message: "Demande d'ami acceptée." });
});

/** Ends a friendship, or withdraws a request that the member has sent. */
routes.delete('/:uuid', (c) => {
  const { store, member } = c.var;
  const other = accountByUuid(store, c.req.param('uuid'));
  const friendship = other && friendshipOf(store, member, other);
  // Either friend may end an accepted friendship, but a pending request can be withdrawn only by
  // its sender. The receiver gets 409 here and has to use the respond route with "reject".
  const isOwn = friendship?.status === 'accepted' || friendship?.requesterId === member.id;
  if (!friendship || !isOwn) return refuse(c, 409, "Vous n'êtes pas amis.");
  store.friendships = store.friendships.filter((row) => row !== friendship);
  // The uuid and the id trade places compared with accepting: here the request was sent by the
  // caller, and the notification went to the other member.
  markSettled(store, /^friend_request$/, [member.uuid], other.id);
  // The removed row is still held in `friendship`, so its last status can choose the message.
  const message = friendship.status === 'accepted' ? 'Ami retiré.' : 'Demande retirée.';
  return ok(c, undefined, { message });
});

/** The account ids from here on are those of `members/crowd.ts`. */
const FIRST_OF_CROWD = 25;

/**
 * Accounts 25 to 48 are friends of account 1, and 49 to 69 have asked to be. With the single rows
 * above, account 1 has 25 friends and 22 pending requests, so both lists run past a page of 20.
 */
const seedFriendships = (): Friendship[] => [
  { requesterId: 1, receiverId: 2, status: 'accepted', created_at: daysAgo(90) },
  { requesterId: 3, receiverId: 2, status: 'accepted', created_at: daysAgo(60) },
  { requesterId: 11, receiverId: 1, status: 'pending', created_at: daysAgo(0.03) },
  ...Array.from({ length: 24 }, (_, index) => ({
    requesterId: FIRST_OF_CROWD + index,
    receiverId: 1,
    status: 'accepted' as const,
    created_at: daysAgo(20 + index),
  })),
  ...Array.from({ length: 21 }, (_, index) => ({
    requesterId: FIRST_OF_CROWD + 24 + index,
    receiverId: 1,
    status: 'pending' as const,
    created_at: daysAgo(2 + index),
  })),
];

export const friends: Subject<{ friendships: Friendship[]; follows: Follow[] }> = {
  seed: () => ({
    friendships: seedFriendships(),
    // The fourth account writes reviews and has followers.
    follows: [2, 3, 5, 14].map((followerId) => ({ followerId, memberId: 4 })),
  }),
  routes: [
    ['/api/friends', routes],
    ['/api/follows', follows],
    ['/api', publicProfile],
  ],
};
