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
import { configuration } from './configuration';
import { copies } from './copies';
import { devices } from './devices';
import { events, type EventInput } from './events';
import { followUp, normRow } from './followUp';
import { friends } from './friends';
import { livingBooks } from './livingBooks';
import { members } from './members';
import { ownAccount } from './ownAccount';
import { preferences } from './preferences';
import { relayPoints } from './relayPoints';
import { reminders } from './reminders';
import { reviews } from './reviews';
import { rewards } from './rewards';
import { riddles } from './riddles';
import { salonPanels } from './salonPanels';
import { salons } from './salons';
import { relayTransfers } from './transfers';

type Change = () => Promise<ApiResponse>;

const SALON = '5a000000-0000-4000-8000-000000000001';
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
  'a pause of all loans': [SUPER, async () => () => configuration.pause('Inventaire')],
  'the own record': [
    MEMBER,
    async () => () => members.updateMe({ bio: 'Toujours un livre en poche' }),
  ],
  'a preference': [MEMBER, async () => () => preferences.savePrivacy({ privacy_show_email: true })],
  'closing a living book': [
    OWNER,
    async () => {
      const { data: me } = await auth.me();
      const { data: all } = await livingBooks.list(1, '');
      const { uuid } = all!.find((book) => book.owner_uuid === me!.uuid)!;
      return () => livingBooks.toggle(uuid, false);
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
  'suspending a member': [
    SUPER,
    async () => {
      const { uuid } = await member();
      return () => adminMembers.suspend(uuid, { reason: 'Spam', durationDays: 7 });
    },
  ],
  'rejecting a member': [
    SUPER,
    async () => {
      const { uuid } = await pending();
      return () => adminMembers.reject(uuid, 'Certificat illisible');
    },
  ],
  'extending a loan': [
    SUPER,
    async () => {
      const loan = await lateLoan();
      return () => adminBorrows.extend(loan, 7);
    },
  ],
  'closing a loan by force': [
    SUPER,
    async () => {
      const loan = await lateLoan();
      return () => adminBorrows.forceClose(loan, {});
    },
  ],
  'reminding a holder of a request': [
    SUPER,
    async () => {
      const { data } = await followUp.requests({ tab: 'atrier', page: 1, limit: 20, q: '' });
      const row = data!.rows!.find(({ status }) => status === 'pending')!;
      return () => followUp.remind(normRow(row));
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

test.each(Object.entries(CHANGES))(
  'after a lost answer, %s counts as done only when it was',
  async (_what, [who, prepare]) => {
    const { data: session } = await auth.login(`034 00 000 ${who}`, 'demo-1234');
    await storeSession(session);
    const change = await prepare();
    let arrives = false;
    const sent = interrupt((request, answer) =>
      request.startsWith('GET')
        ? undefined
        : Promise.resolve(arrives && answer()).then(() => Promise.reject(new TypeError('cut'))),
    );
    await expect(change()).rejects.toThrow(/^Erreur réseau\. Vérifiez/);
    arrives = true;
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
  'a pause of all loans': { reason: 'Congés' },
};

test.each([...Object.keys(SIMILAR), ...Object.keys(UNPROVEN)])(
  '%s that never left does not pass for a similar one, made at that moment',
  async (name) => {
    const [who, prepare] = { ...CHANGES, ...UNPROVEN }[name]!;
    const { data: session } = await auth.login(`034 00 000 ${who}`, 'demo-1234');
    await storeSession(session);
    const change = await prepare();
    const { [name]: similar = {} } = SIMILAR;
    const difference = typeof similar === 'function' ? await similar() : similar;
    const network = globalThis.fetch;
    let isSent = false;
    jest.spyOn(globalThis, 'fetch').mockImplementation(async (address, init) => {
      // Some changes look at the record first.
      if (isSent || !/P/.test(init?.method ?? '')) return network(address, init);
      isSent = true;
      const body = JSON.stringify({ ...JSON.parse(String(init?.body ?? '{}')), ...difference });
      const made = await network(address, { ...init, body });
      expect(await made.json()).toMatchObject({ success: true });
      throw new TypeError('cut');
    });
    await expect(change()).rejects.toThrow(/^Erreur réseau\. Vérifiez/);
  },
);

/** What else happens while the member's own request never arrives. */
const OTHERS: Record<string, () => Promise<[own: Change, other: Change]>> = {
  'the closing of a loan, for passing its copy on': async () => {
    const loan = await lateLoan();
    return [
      () => adminBorrows.forceTransfer(loan, 'transfer_to_next'),
      () => adminBorrows.forceClose(loan, {}),
    ];
  },
  'the end of a session, for that of the account': async () => {
    const { id } = (await auth.me()).data!;
    const session = await first(devices.list());
    return [() => ownAccount.remove(id, 'demo-1234'), () => devices.signOut(session.id)];
  },
};

test.each(Object.entries(OTHERS))('nobody takes %s', async (_what, prepare) => {
  const { data: session } = await auth.login(`034 00 000 ${SUPER}`, 'demo-1234');
  await storeSession(session);
  const [own, other] = await prepare();
  let isSent = false;
  interrupt((request) => {
    if (request.startsWith('GET') || isSent) return undefined;
    isSent = true;
    return other().then(() => Promise.reject(new TypeError('cut')));
  });
  await expect(own()).rejects.toThrow(/^Erreur réseau\. Vérifiez/);
});

test('an administrator whose look is refused can still decide: the service looks too', async () => {
  const { data: session } = await auth.login(`034 00 000 ${SUPER}`, 'demo-1234');
  await storeSession(session);
  const [loan, applicant, { uuid }] = [await lateLoan(), await pending(), await member()];
  const { data } = await followUp.requests({ tab: 'atrier', page: 1, limit: 20, q: '' });
  const request = normRow(data!.rows!.find(({ status }) => status === 'pending'));
  const { uuid: book } = await first(books.list({ limit: 1 }));
  const copy = await first(copies.list(book));
  interrupt((each) =>
    each.startsWith('GET') ? Response.json({ success: false }, { status: 403 }) : undefined,
  );
  const decisions: Change[] = [
    () => adminBorrows.extend(loan, 7),
    () => adminMembers.approve(applicant.uuid),
    () => adminMembers.giveRole(uuid, 'relay', true),
    () => followUp.decide(request, 'close', ''),
    () => copies.withdraw(book, copy, 'damaged'),
  ];
  for (const decide of decisions) expect(await decide()).toMatchObject({ success: true });
});

test('so can a holder who is asked for a book, or keeps a relay point', async () => {
  const { data: session } = await auth.login('034 00 000 03', 'demo-1234');
  await storeSession(session);
  const { data } = await borrows.requests();
  const transfer = await first(relayTransfers.units(1));
  interrupt((each) =>
    each.startsWith('GET') ? Response.json({ success: false }, { status: 403 }) : undefined,
  );
  expect(await borrows.respond(data![0]!.uuid, 'unavailable')).toMatchObject({ success: true });
  expect(await relayTransfers.respond(transfer, 'accept')).toMatchObject({ success: true });
});

/** Unclear answers to the look before a change, and that change. */
const VAGUE: Record<string, [said: unknown, change: Change]> = {
  'a request whose status is unknown': [
    [{ uuid: 'asked', status: 'being_prepared' }],
    () => borrows.cancel('asked'),
  ],
  "a salon's book without a key": [
    { current_book: { title: 'Zadig' } },
    () => salons.removeBook(SALON, ''),
  ],
  'a queue without its members': [
    { totalInQueue: 2, queueMembers: null },
    () => reservations.skip('next', 'book'),
  ],
};

test('a wish that a long wishlist leaves out can be taken back, and only so', async () => {
  const sent = interrupt((request) => {
    const data = request.endsWith('/wishlist') ? [] : { in_wishlist: 1 };
    return Response.json({ success: true, data });
  });
  await books.toggleWishlist('old', true);
  expect(sent).not.toContain('POST /api/books/old/wishlist');
  await books.toggleWishlist('old', false);
  expect(sent.at(-1)).toBe('POST /api/books/old/wishlist');
});

test.each(Object.entries(VAGUE))('%s is left to the service', async (_what, [data, change]) => {
  const sent = interrupt(() => Response.json({ success: true, data }));
  await change();
  expect(sent.filter((request) => !request.startsWith('GET'))).toHaveLength(1);
});

test('who registers again after a lost answer learns what a refusal may mean', async () => {
  const registration = { name: 'Onja', email: '', password: 'demo-1234', phone: '', city: '' };
  let isFirst = true;
  interrupt((_request, answer) => {
    const reply = isFirst ? loseAnswer(answer) : undefined;
    isFirst = false;
    return reply;
  });
  await expect(auth.register(registration)).rejects.toThrow(/peut-être arrivée/);
  const { message } = await auth.register(registration);
  expect(message).toMatch(/requis\. Si votre inscription est déjà arrivée, connectez-vous/);
});
