import { interrupt, loseAnswer } from '../testing/interrupt';
import { storeSession } from '../testing/storeSession';
import { adminBorrows } from './adminBorrows';
import { adminMembers } from './adminMembers';
import { auth } from './auth';
import { books } from './books';
import { borrows, reservations } from './borrows';
import { cataloguing } from './cataloguing';
import { challenges } from './challenges';
import type { ApiResponse } from './client/api';
import { copies } from './copies';
import { events, type EventInput } from './events';
import { followUp, normRow } from './followUp';
import { friends } from './friends';
import { livingBooks } from './livingBooks';
import { relayPoints } from './relayPoints';
import { reminders } from './reminders';
import { reviews } from './reviews';
import { rewards } from './rewards';
import { riddles } from './riddles';
import { salonPanels } from './salonPanels';
import { salons } from './salons';
import { searchMisses } from './searchMisses';
import { relayTransfers } from './transfers';

type Change = () => Promise<ApiResponse>;

const SALON = '5a000000-0000-4000-8000-000000000001';
const OWN_SALON = '5a000000-0000-4000-8000-000000000002';
const [MEMBER, OWNER, KEEPER, SUPER] = ['01', '02', '03', '06'];

const first = async <Row>(rows: Promise<ApiResponse<Row[]>>) => (await rows).data![0]!;
const pending = () => first(adminMembers.list({ status: 'pending_admin' }));
const member = () => first(adminMembers.list({ status: 'active', search: 'Aina' }));
const lateLoan = () => first(adminBorrows.list({ status: 'overdue', page: 1, limit: 5 }));
const discussed = async () => {
  const { data } = await reviews.list({ limit: 20, page: 1 });
  return (await reviews.get(data!.find((review) => review.comments_count)!.uuid)).data!;
};
const event: EventInput = {
  title: 'Lecture au parc',
  description: '',
  date: new Date(Date.now() + 9 * 24 * 3600 * 1000).toISOString().slice(0, 10),
  date_end: null,
  time_start: '15:00',
  time_end: null,
  location: 'Parc',
  location_url: null,
  max_attendees: null,
  recurrence: 'none',
  recurrence_end: null,
  contact_organizer: null,
  allow_comments: true,
  is_free: true,
  price: null,
  registration_deadline: null,
  cancellation_deadline_days: 0,
};

/** Who sends it, and how: whatever it needs is looked up first. */
type Changes = Record<string, [who: string, prepare: () => Promise<Change>]>;

/** The service tells whether they were made. */
const CHANGES: Changes = {
  'approving a member': [
    SUPER,
    async () => {
      const { uuid } = await pending();
      return () => adminMembers.approve(uuid);
    },
  ],
  'rejecting a newcomer': [
    SUPER,
    async () => {
      const { uuid } = await pending();
      return () => adminMembers.reject(uuid, 'Illisible');
    },
  ],
  'a suspension': [
    SUPER,
    async () => {
      const { uuid } = await member();
      return () => adminMembers.suspend(uuid, { reason: 'Retards', durationDays: 30 });
    },
  ],
  'lifting a suspension': [
    SUPER,
    async () => {
      const { uuid } = await first(adminMembers.suspended());
      return () => adminMembers.reactivate(uuid);
    },
  ],
  'giving a role': [
    SUPER,
    async () => {
      const { uuid } = await member();
      return () => adminMembers.giveRole(uuid, 'contributor', true);
    },
  ],
  'an event comment': [
    MEMBER,
    async () => {
      const { uuid } = await first(events.list({ status: 'upcoming', limit: 5 }));
      return () => events.comment(uuid, 'Avec plaisir');
    },
  ],
  'a review': [
    SUPER,
    async () => () =>
      reviews.write({
        title: 'À lire',
        body: 'Un livre qui reste en tête longtemps, et que l’on prête volontiers à ses amis.',
        extTitle: 'Zadig',
        extAuthor: 'Voltaire',
      }),
  ],
  'a comment': [
    MEMBER,
    async () => {
      const { uuid } = await discussed();
      return () => reviews.comment(uuid, { body: 'Merci !' });
    },
  ],
  'a like': [
    MEMBER,
    async () => {
      const { data } = await reviews.list({ limit: 20, page: 1 });
      const { uuid } = data!.find((review) => !review.my_liked)!;
      return () => reviews.like(uuid, true);
    },
  ],
  'a reaction to a comment': [
    MEMBER,
    async () => {
      const { uuid, comments } = await discussed();
      return () => reviews.react(uuid, comments![0]!.uuid, 'smile', true);
    },
  ],
  'a salon': [
    SUPER,
    async () => () =>
      salons.create({
        name: 'Bandes du soir',
        theme: 'BD & Manga',
        description: '',
        is_private: false,
      }),
  ],
  'a wish for a book that the catalogue lacks': [
    MEMBER,
    async () => () => searchMisses.add('moby', { title: 'Moby Dick' }),
  ],
  'letting somebody into a salon': [
    MEMBER,
    async () => {
      const { data } = await salons.get(OWN_SALON);
      const { data: found } = await friends.searchPublic('a', { limit: 20 });
      const isIn = (uuid: string) => data!.members!.some((each) => each.uuid === uuid);
      const { uuid } = found!.find((each) => !isIn(each.uuid))!;
      return () => salons.letIn(OWN_SALON, uuid);
    },
  ],
  "a salon's picture": [
    MEMBER,
    async () => {
      const form = new FormData();
      form.append('file', new Blob(['GIF89a']), 'soir.gif');
      const { data } = await salons.upload(SALON, form);
      return () => salons.sendPicture(SALON, data!.url);
    },
  ],
  'a quote': [
    MEMBER,
    async () => () => salonPanels.addQuote(SALON, { quoteText: 'Il faut cultiver' }),
  ],
  'a place in the queue': [
    MEMBER,
    async () => {
      const { data } = await books.list({ limit: 50 });
      const lent = data!.find((book) => book.is_borrowed && !book.is_available)!;
      return () => reservations.create(lent.uuid);
    },
  ],
  'giving up a place in the queue': [
    MEMBER,
    async () => {
      const { uuid } = await first(reservations.mine());
      return () => reservations.cancel(uuid);
    },
  ],
  'giving up a request for a book': [
    MEMBER,
    async () => {
      const { data } = await borrows.mine({ limit: 100 });
      const { uuid } = data!.find(({ status }) => status === 'pending')!;
      return () => borrows.cancel(uuid);
    },
  ],
  'a turn in the queue': [
    MEMBER,
    async () => {
      const { data } = await reservations.mine();
      const { uuid } = data!.find(({ status }) => status === 'confirmed')!;
      return () => reservations.confirm(uuid);
    },
  ],
  'a place at an event': [
    MEMBER,
    async () => {
      const { data } = await events.list({ status: 'upcoming', limit: 5 });
      const { uuid } = data!.find((each) => !each.my_registration)!;
      return () => events.register(uuid);
    },
  ],
  'a friend request': [
    MEMBER,
    async () => {
      const { data } = await friends.searchPublic('a', { limit: 20 });
      const stranger = data!.find(({ friendship_status: status }) => !status || status === 'none')!;
      return () => friends.request(stranger.uuid);
    },
  ],

  'closing a living book': [
    OWNER,
    async () => {
      const { data: me } = await auth.me();
      const { data: all } = await livingBooks.list(1, '');
      const { uuid } = all!.find((book) => book.owner_uuid === me!.uuid)!;
      return () => livingBooks.toggle(uuid, false);
    },
  ],
  'a lost copy': [
    SUPER,
    async () => {
      const book = await first(books.list({ q: 'Candide' }));
      const copy = await first(copies.list(book.uuid));
      return () => copies.withdraw(book.uuid, copy.uuid, 'lost');
    },
  ],
  'the end of an inventory': [
    SUPER,
    async () => {
      await cataloguing.startSession({ title: 'Étagère', depotId: null, isOrgCenter: true });
      const { data } = await cataloguing.currentSession();
      return () => cataloguing.finalizeSession(data!.uuid);
    },
  ],
  'a guess': [MEMBER, async () => () => riddles.guess('Candide')],
};

/** These look the same when a colleague makes them. */
const UNPROVEN: Changes = {
  'extending a loan': [
    SUPER,
    async () => {
      const loan = await lateLoan();
      return () => adminBorrows.extend(loan, 7);
    },
  ],

  'reminding a holder of a request': [
    SUPER,
    async () => {
      const { data } = await followUp.requests({ tab: 'atrier', page: 1, limit: 20, q: '' });
      const row = data!.rows!.find(({ status }) => status === 'pending')!;
      return () => followUp.remind(normRow(row).borrowUuid!);
    },
  ],
  'reminding a late reader': [
    SUPER,
    async () => {
      const { borrow_uuid: uuid } = await first(reminders.list(1));
      return () => reminders.notify(uuid, 'in-app');
    },
  ],
  'a further copy of a known title': [
    SUPER,
    async () => {
      const { title, author } = await first(books.list({ q: 'Candide' }));
      return () =>
        books.create({
          title,
          author: author!,
          condition_state: 'Neuf',
          initial_copy_location_type: 'unknown',
          initial_copy_count: 1,
        });
    },
  ],
  'a new event': [SUPER, async () => () => events.create(event)],
  'a friend challenge': [
    MEMBER,
    async () => {
      const friend = await first(friends.list());
      return () => challenges.create({ name: 'Avril', targetCount: 2, friendUuids: [friend.uuid] });
    },
  ],
  'a new relay point': [
    SUPER,
    async () => () =>
      relayPoints.create({
        name: 'Épicerie du coin',
        address: 'Rue 12',
        city: 'Ivandry',
        phone: '',
        opening_hours: '',
      }),
  ],
  'a batch between relay points': [
    KEEPER,
    async () => {
      const { data } = await relayTransfers.depot(1);
      const { copy_uuid: copy } = data!.books!.find((book) => book.copy_uuid)!;
      const transferType = 'urbain';
      return () => relayTransfers.sendBatch(1, { copyUuids: [copy!], toDepotId: 2, transferType });
    },
  ],
  'a transfer between relay points': [
    KEEPER,
    async () => {
      const [book] = (await relayTransfers.depot(1)).data!.books!;
      return () => relayTransfers.send(1, { bookUuid: book!.uuid, toDepotId: 2 });
    },
  ],
  'a badge': [SUPER, async () => () => rewards.createBadge({ badge_key: 'owl', name: 'Oiseau' })],
};

afterEach(() => jest.restoreAllMocks());

const signIn = async (who: string) => {
  const { data: session } = await auth.login(`034 00 000 ${who}`, 'demo-1234');
  await storeSession(session);
};

test.each(Object.entries(CHANGES))(
  '%s is made once: it is sent again only when it has not arrived',
  async (_what, [who, prepare]) => {
    await signIn(who);
    const change = await prepare();
    // The app pauses for half a second before it sends again.
    const later = setTimeout;
    jest
      .spyOn(globalThis, 'setTimeout')
      .mockImplementation((run, time) => later(run, time === 500 ? 0 : time));
    const losses = [false, true];
    const sent = interrupt((request, answer) => {
      if (request.startsWith('GET') || losses.length === 0) return undefined;
      return losses.shift() ? loseAnswer(answer) : Promise.reject(new TypeError('cut'));
    });
    await expect(change()).resolves.toMatchObject({ success: true });
    expect(sent.filter((request) => !request.startsWith('GET'))).toHaveLength(2);
  },
);

/** By what a change differs that the member makes on another phone. */
const SIMILAR: Record<string, object | (() => Promise<object>)> = {
  'a review': { extTitle: 'Candide' },
  'a comment': async () => ({ parent_comment_id: (await discussed()).comments![0]!.uuid }),
  'a salon': { is_private: true },
  'a quote': { pageNumber: '12' },
};

/** In place of the change, the service makes a similar one at that moment. */
async function prepareBeside(name: string) {
  const [who, prepare] = { ...CHANGES, ...UNPROVEN }[name]!;
  await signIn(who);
  const change = await prepare();
  const { [name]: similar = {} } = SIMILAR;
  const difference = typeof similar === 'function' ? await similar() : similar;
  const network = globalThis.fetch;
  const sent: unknown[] = [];
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (address, init) => {
    if (!/P/.test(init?.method ?? '')) return network(address, init);
    sent.push(address);
    if (sent.length > 1) return network(address, init);
    const body = JSON.stringify({ ...JSON.parse(String(init?.body ?? '{}')), ...difference });
    const made = await network(address, { ...init, body });
    expect(await made.json()).toMatchObject({ success: true });
    throw new TypeError('cut');
  });
  return { change, sent };
}

test.each([...Object.keys(SIMILAR), ...Object.keys(UNPROVEN)])(
  '%s is sent once beside a similar one, and the member looks',
  async (name) => {
    const { change, sent } = await prepareBeside(name);
    await expect(change()).rejects.toThrow(/^Erreur réseau\. Vérifiez/);
    expect(sent).toHaveLength(1);
  },
);
