import { type Context, Hono } from 'hono';

import type { Notification, NotificationData, UnreadCounts } from '../../src/api/notifications';
import { ok, okPage, readBody, refuse, stop } from '../http';
import type { Account } from '../members/members';
import { type MemberEnv, membersOnly, signedIn } from '../signedIn';
import type { Store, Subject } from '../store';
import { seedNotifications } from './seedNotifications';

export interface StoredNotification extends Notification {
  accountId: number;
  data: NotificationData | string;
  is_read: boolean;
  is_pinned: boolean;
  created_at: string;
}

/** The notification types behind each counter. `borrow` and `social` must match the app's filters. */
const BY_TYPE = {
  borrow: [
    'borrow_request',
    'borrow_accepted',
    'borrow_rejected',
    'borrow_reminder',
    'borrow_due',
    'borrow_reminder_push',
    'borrow_unavailable',
    'borrow_request_reminder',
    'borrow_request_expired',
    'borrow_reassigned',
    'reservation',
    'reservation_confirmed',
    'return_confirmed',
    'return_destination',
    'return_undone',
  ],
  social: [
    'message',
    'admin',
    'friend_request',
    'friend_accepted',
    'account_update',
    'new_book',
    'event',
    'event_reminder',
    'corvane',
    'corvane_join_request',
    'corvane_invite',
    'corvane_join_approved',
    'review_like',
    'review_comment',
    'batch_receive',
    'member_batch_receive',
    'catalog_approved',
    'catalog_rejected',
    'book_claimed',
    'gamification',
    'badge_unlocked',
  ],
  admin: ['admin', 'account_update'],
  engagement: ['gamification', 'badge_unlocked'],
};
const COMMUNITY = {
  corvane: ['corvane', 'corvane_join_request', 'corvane_invite', 'corvane_join_approved'],
  events: ['event', 'event_reminder'],
  reviews: ['review_like', 'review_comment', 'comment_reply', 'comment_reaction', 'review_mention'],
  tezisarime: ['living_book'],
};

const sentNotification = ({ accountId: _, ...sent }: StoredNotification): Notification => sent;

const listOf = (store: Store, member: Account) =>
  store.notifications
    .filter(({ accountId }) => accountId === member.id)
    .sort((a, b) => b.created_at.localeCompare(a.created_at));

const unreadOf = (store: Store, member: Account) =>
  listOf(store, member).filter((row) => !row.is_read);

const routes = new Hono<MemberEnv>();

// Before the guard below: the status pages of blocked accounts ask for this count too.
routes.get('/unread-count', signedIn, (c) =>
  ok(c, undefined, { total_unread: unreadOf(c.var.store, c.var.member).length }),
);

routes.use(membersOnly);

routes.get('/', (c) => {
  const { store, member } = c.var;
  const unread = unreadOf(store, member);
  const rows = c.req.query('unread_only') === 'true' ? unread : listOf(store, member);
  return okPage(c, rows.map(sentNotification), { total_unread: unread.length });
});

routes.get('/unread-count-by-type', (c) => {
  const unread = unreadOf(c.var.store, c.var.member);
  const count = (types: string[]) => unread.filter(({ type }) => types.includes(type)).length;
  const counts: Omit<UnreadCounts, 'total_unread'> = {
    by_type: {
      borrow: count(BY_TYPE.borrow),
      social: count(BY_TYPE.social),
      admin: count(BY_TYPE.admin),
      engagement: count(BY_TYPE.engagement),
      total: unread.length,
    },
    community: {
      corvane: count(COMMUNITY.corvane),
      events: count(COMMUNITY.events),
      reviews: count(COMMUNITY.reviews),
      tezisarime: count(COMMUNITY.tezisarime),
      total: count(Object.values(COMMUNITY).flat()),
    },
  };
  return ok(c, undefined, counts);
});

routes.patch('/read', async (c) => {
  const { ids } = await readBody(c);
  const { store, member } = c.var;
  if (ids !== 'all' && !Array.isArray(ids)) return refuse(c, 400, 'Notifications manquantes.');
  listOf(store, member)
    .filter(({ id }) => ids === 'all' || ids.includes(id))
    .forEach((row) => (row.is_read = true));
  return ok(c);
});

function rowOf(c: Context<MemberEnv>): StoredNotification {
  const { store, member } = c.var;
  const row = listOf(store, member).find(({ id }) => id === Number(c.req.param('id')));
  return row ?? stop(c, 404, 'Notification introuvable.');
}

const MARKS: Record<string, Partial<StoredNotification>> = {
  read: { is_read: true },
  unread: { is_read: false },
  pin: { is_pinned: true },
  unpin: { is_pinned: false },
};

routes.patch('/:id/:mark{read|unread|pin|unpin}', (c) => {
  Object.assign(rowOf(c), MARKS[c.req.param('mark')]);
  return ok(c);
});

routes.delete('/:id', (c) => {
  const row = rowOf(c);
  c.var.store.notifications = c.var.store.notifications.filter((other) => other !== row);
  return ok(c);
});

export const notifications: Subject<{ notifications: StoredNotification[] }> = {
  seed: ({ accounts, titles, reviews }) => ({
    notifications: seedNotifications(accounts, titles, reviews),
  }),
  routes: [['/api/notifications', routes]],
};
