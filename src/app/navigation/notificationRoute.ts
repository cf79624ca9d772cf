import { inOneForm } from '../../api/client/oneForm';
import { parseJson } from '../../api/client/parseJson';
import type { NotificationData } from '../../api/notifications';
import type { RootParams, TabParams } from './params';

export type NotificationRoute = {
  [Name in keyof RootParams]: { name: Name; params?: RootParams[Name] };
}[keyof RootParams];

/** In the notification list the fields lie in `data`, in a push message beside `type`. */
interface Routable {
  type?: unknown;
  title?: unknown;
  data?: unknown;
}

type Key = Exclude<keyof NotificationData, 'actors' | 'count'>;

interface Source {
  first: (...keys: Key[]) => string | undefined;
  title: string;
}

type Router = (source: Source) => NotificationRoute;

function tab<Tab extends keyof TabParams>(screen: Tab, params?: TabParams[Tab]): NotificationRoute {
  return { name: 'MainTabs', params: { screen, params } as RootParams['MainTabs'] };
}

const record =
  (
    keys: Key[],
    page: (uuid: string, source: Source) => NotificationRoute,
    list: NotificationRoute,
  ): Router =>
  (source) => {
    const uuid = source.first(...keys);
    return uuid ? page(uuid, source) : list;
  };

const borrows = (initialTab: string) => tab('Borrows', { initialTab });
const community: NotificationRoute = { name: 'Community' };

const requests: Router = () => borrows('requests');
const activeLoans: Router = () => borrows('active');
const reservations: Router = () => borrows('reservations');
const achievements: Router = () => tab('Profile', { initialTab: 'success' });

const book = (list: NotificationRoute) =>
  record(['bookUuid'], (bookUuid) => ({ name: 'BookDetail', params: { bookUuid } }), list);
const lostRequest = book(borrows('requests'));
const newBook = book(tab('Catalogue'));

const event = record(
  ['eventUuid'],
  (uuid) => ({ name: 'EventDetail', params: { uuid } }),
  community,
);

const message = record(
  ['senderUuid'],
  (userUuid, { title }) => {
    const userName = /Message de (.+)/s.exec(title)?.[1] ?? '';
    return { name: 'Conversation', params: { userUuid, userName } };
  },
  { name: 'Messages' },
);

const friend = record(
  ['friendUuid'],
  (userUuid) => ({ name: 'UserProfile', params: { userUuid } }),
  { name: 'Friends' },
);

const review = record(
  ['reviewUuid'],
  (reviewUuid) => ({ name: 'ReviewDetail', params: { reviewUuid } }),
  community,
);

const comment = record(
  ['reviewUuid'],
  (reviewUuid, { first }) => ({
    name: 'ReviewDetail',
    params: { reviewUuid, scrollCommentUuid: first('commentUuid') ?? null },
  }),
  community,
);

const salonMessage = record(
  ['corvaneUuid', 'roomUuid'],
  (uuid, { first }) => {
    const initialMessageUuid = first('messageUuid');
    return {
      name: 'CorvaneRoom',
      params: { uuid, ...(initialMessageUuid && { initialMessageUuid }) },
    };
  },
  community,
);

const joinRequest = record(
  ['corvaneUuid', 'roomUuid'],
  (uuid, { first }) => ({
    name: 'CorvaneRoom',
    params: {
      uuid,
      pendingRequester: { uuid: first('requesterUuid'), name: first('requesterName') },
    },
  }),
  community,
);

const salon = record(
  ['roomUuid', 'corvaneUuid'],
  (uuid) => ({ name: 'CorvaneRoom', params: { uuid } }),
  community,
);

const administration: Router = ({ first }) => {
  const role = globalThis.__teziUserRole;
  if (role && role !== 'admin' && role !== 'super_admin') return tab('Profile');
  if (first('action') !== 'admin_validation') return { name: 'AdminDashboard' };
  return { name: 'AdminPendingMembers', params: { memberUuid: first('userUuid', 'memberUuid') } };
};

// A Map: in a plain object, a type such as "constructor" would find a built-in method.
const routers = new Map<string, Router>(
  Object.entries({
    borrow_request: requests,
    borrow_accepted: requests,
    borrow_rejected: requests,
    borrow_request_reminder: requests,
    borrow_unavailable: lostRequest,
    borrow_request_expired: lostRequest,
    borrow_reassigned: lostRequest,
    borrow_reminder: activeLoans,
    borrow_due: activeLoans,
    borrow_reminder_push: activeLoans,
    borrow_overdue: activeLoans,
    return_confirmed: activeLoans,
    book_claimed: activeLoans,
    return_destination: activeLoans,
    return_undone: activeLoans,
    batch_receive: activeLoans,
    member_batch_receive: activeLoans,
    relay_grace: activeLoans,
    transfer_parcel: activeLoans,
    book_returned: () => borrows('history'),
    reservation: reservations,
    reservation_confirmed: reservations,
    new_book: newBook,
    catalog_approved: newBook,
    catalog_rejected: () => tab('Catalogue'),
    event,
    event_reminder: event,
    message,
    friend_request: friend,
    friend_accepted: friend,
    review_like: review,
    review_comment: review,
    comment_reply: comment,
    comment_reaction: comment,
    review_mention: comment,
    corvane: salonMessage,
    corvane_join_request: joinRequest,
    corvane_invite: salon,
    corvane_join_approved: salon,
    living_book: () => ({ name: 'MyLivingBook' }),
    account_update: () => tab('Profile'),
    gamification: achievements,
    badge_unlocked: achievements,
    admin: administration,
  }),
);

function dataOf(notification: Routable): NotificationData {
  const { data } = notification;
  const found = typeof data === 'string' ? inOneForm(parseJson(data)) : data;
  return typeof found === 'object' && found ? found : (notification as NotificationData);
}

/** Null for a notification that only informs. */
export function getNotificationRoute(
  notification: Routable | null | undefined,
): NotificationRoute | null {
  if (!notification || typeof notification.type !== 'string') return null;
  const data = dataOf(notification);
  const first = (...keys: Key[]) =>
    keys.map((key) => data[key]).find((value) => typeof value === 'string' && value !== '');
  const action = first('action');
  if (notification.type && (action === 'relay_promotion' || action === 'relay_removal')) {
    return tab('Profile');
  }
  const title = typeof notification.title === 'string' ? notification.title : '';
  return routers.get(notification.type)?.({ first, title }) ?? null;
}
