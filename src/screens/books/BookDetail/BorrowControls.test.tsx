import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { copies } from '../../../api/copies';
import { connect } from '../../../testing/connect';
import { interrupt } from '../../../testing/interrupt';
import { reads } from '../../../testing/reads';
import { FREE, WAITED_FOR, gate, open, outOfReach, press, sentTo } from './testHelpers';

let mockIsAllowed = false;
jest.mock('expo-location', () => ({
  Accuracy: {},
  requestForegroundPermissionsAsync: async () => ({ granted: mockIsAllowed }),
  getLastKnownPositionAsync: async () => null,
  getCurrentPositionAsync: async () => ({ coords: { latitude: -18.9, longitude: 47.5 } }),
}));

/** Its copy is kept for the signed-in member, who has to confirm. */
const KEPT = 'b0000000-0000-4000-8000-000000000026';
/** One of its three copies is free. */
const HALF_FREE = 'b0000000-0000-4000-8000-000000000003';
const choose = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('radio', { name }));

afterEach(() => {
  jest.restoreAllMocks();
  mockIsAllowed = false;
});

test('a copy is asked for with a duration, which the answers that come later leave alone', async () => {
  const { isOpen, open: answer } = gate();
  interrupt((request, reply) => (request.endsWith('/claimable') ? isOpen.then(reply) : undefined));
  await open({ bookUuid: FREE, book: { uuid: FREE, title: 'Les Misérables', is_available: 1 } });
  await screen.findByText('Ce livre est disponible');
  await press(/^Demander l'emprunt/);
  await choose('21 jours');
  await answer();
  await choose(/^Exemplaire 2/);
  reads(`
    Exemplaire 1 · Chez Tahina Rakotomavo | État : Bon état |
    Exemplaire 2 · Dépôt : Relais Ankorondrano | État : Bon état |
    Durée souhaitée (3–30 jours)`);
  await press("Envoyer la demande d'emprunt");
  await screen.findByText("Demande d'emprunt envoyée — disponible immédiatement.");
  const [, second] = (await copies.list(FREE)).data ?? [];
  expect(sentTo('/api/borrows')).toEqual([{ bookUuid: FREE, dueDays: 21, copyUuid: second?.uuid }]);
  await screen.findByText('Vous êtes déjà en file (rang 1)');
  // The title's own, and that of the chosen copy.
  const queueCount = () => screen.queryAllByText("File d'attente (1)").length;
  await waitFor(() => expect(queueCount()).toBe(2));
  // The book is free: no news of it will come.
  expect(screen.queryByText(/^Vous serez notifié/)).toBeNull();
});

test('a member whose turn it is is not told to wait for news', async () => {
  const navigation = await open({ bookUuid: KEPT });
  await screen.findByText('Vous êtes déjà en file (rang 1)');
  expect(screen.queryByText(/^Vous serez notifié/)).toBeNull();
  screen.getByText(/vous serez 1er dans la file d'attente/);
  reads('Chez | Tahina Rakotomavo | Où | Isoraka - Antananarivo');
  // From the position on the member's profile, since the phone's is not allowed.
  await screen.findByText('à 1,0 km de vous');
  // An only holder needs no choice.
  await press(/^Contacter Tahina Rakotomavo au sujet/);
  const [kept] = (await copies.list(KEPT)).data ?? [];
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'Conversation',
    params: { userUuid: kept?.holder_uuid, bookUuid: KEPT },
  });
  act(() => navigation.goBack());
  await screen.findByText('Dans le même genre');
  reads('Dans le même genre | 5 autres livres · Roman | Sans famille | Hector Malot');
  await press(/^Sans famille/);
  await screen.findByRole('header', { name: 'Sans famille' });
});

test.each([
  ['is slow', () => new Promise<Response>(() => undefined)],
  ['cannot be read', () => new Response('', { status: 500 })],
])('a member can ask for a book while its queue %s', async (_case, answer) => {
  interrupt((request) => (request.endsWith('/queue') ? answer() : undefined));
  await open({ bookUuid: WAITED_FOR });
  await screen.findByText(/^Rejoindre la file/);
  screen.getByText('3 personnes en attente');
});

test('a member joins the queue, finds their rank at once, and the latest word at each return', async () => {
  mockIsAllowed = true;
  const asked = interrupt();
  const navigation = await open({ bookUuid: WAITED_FOR });
  // The distances to the copies are those from the phone.
  await waitFor(() =>
    expect(asked).toContain(`GET /api/books/${WAITED_FOR}/copies?lat=-18.9&lng=47.5`),
  );
  await screen.findByText(
    /^Si vous empruntez ce livre aujourd'hui, vous serez 4ème .* estimée : \d\d\/\d\d\/\d{4}\.$/,
  );
  reads("En file d'attente | Tous les exemplaires sont empruntés.");
  act(() => connect(false));
  screen.getByRole('checkbox', { name: /hors connexion\)$/, disabled: true });
  screen.getByRole('button', { name: /^Rejoindre .*hors connexion\)$/, disabled: true });
  act(() => connect(true));
  screen.getByText("Rejoindre la file d'attente (3)");
  await press(/^Rejoindre la file d'attente/);
  await screen.findByText("Ajouté à la file d'attente !");
  await screen.findByText('Vous êtes en file (rang 4)');
  expect(screen.queryByRole('button', { name: /^(Réclamer|Déclarer)/ })).toBeNull();

  asked.length = 0;
  await press(/^Voir le parcours/);
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'BookJourney',
      params: { bookUuid: WAITED_FOR, bookTitle: 'Bel-Ami' },
    }),
  );
  act(() => navigation.goBack());
  await waitFor(() =>
    expect(asked).toEqual(
      expect.arrayContaining([
        `GET /api/books/${WAITED_FOR}`,
        `GET /api/books/${WAITED_FOR}/queue`,
      ]),
    ),
  );
});

test('what comes of a request that is not granted', async () => {
  let reply: () => Promise<Response> = outOfReach;
  interrupt(async (request, answer) => {
    if (request === 'POST /api/borrows') return reply();
    if (request !== 'GET /api/auth/me') return answer();
    const { data } = (await (await answer()).json()) as { data: object };
    const rules = { borrow_duration_min: 5, borrow_duration_max: 40, borrow_duration_default: 10 };
    return Response.json({ success: true, data: { ...data, ...rules } });
  });
  await open({ bookUuid: FREE });
  const ask = async (days?: string) => {
    await press(/^Demander l'emprunt/);
    await screen.findByText('Durée souhaitée (5–40 jours)');
    if (days) fireEvent.changeText(screen.getByPlaceholderText('Nombre de jours'), days);
    await press("Envoyer la demande d'emprunt");
  };
  for (const [refusal, text] of [
    [{ code: 'COPY_UNAVAILABLE' }, "Cet exemplaire n'est plus disponible. Choisissez-en un autre."],
    [{ code: 'NEW_CODE', message: 'Fermé le lundi.' }, 'Fermé le lundi.'],
    [{}, 'Une erreur est survenue. Veuillez réessayer.'],
  ] as const) {
    reply = async () => Response.json({ success: false, ...refusal }, { status: 409 });
    await ask();
    await screen.findByText(text);
  }
  for (const [data, date] of [
    [{ queuePosition: 1 }, 'à venir'],
    [{ queuePosition: 2, estimatedDate: '2025-03-02T21:30:00Z' }, '3 mars 2025'],
  ] as const) {
    reply = async () => Response.json({ success: true, data });
    await ask();
    const rank = data.queuePosition;
    await screen.findByText(`Vous êtes en file d'attente (rang ${rank}). Date estimée : ${date}.`);
  }
  await ask('41');
  await screen.findByText('Durée entre 5 et 40 jours');
  await ask('4');
  reply = outOfReach;
  await ask('14');
  await screen.findByText('Demande enregistrée hors-ligne. Elle sera envoyée à la reconnexion.');
  const days = [10, 10, 10, 10, 10, 14];
  expect(sentTo('/api/borrows')).toEqual(days.map((dueDays) => ({ bookUuid: FREE, dueDays })));
});

test('the copy that the page was opened for is asked for as long as it is free', async () => {
  interrupt((request) =>
    request === 'POST /api/borrows' ? Response.json({ success: true }) : undefined,
  );
  const navigation = await open({ bookUuid: HALF_FREE }, '034 00 000 04');
  await press(/^Écrire une revue/);
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'BookReview',
    params: { book: { uuid: HALF_FREE } },
  });
  act(() => navigation.goBack());
  const { data: list = [] } = await copies.list(HALF_FREE);
  const free = list.find((copy) => copy.is_available)!.uuid;
  const lent = list.find((copy) => !copy.is_available)!.uuid;
  const request = { bookUuid: HALF_FREE, dueDays: 14 };
  for (const [copyUuid, sent] of [
    [free, { ...request, copyUuid: free }],
    [lent, request],
  ] as const) {
    act(() => navigation.setParams({ copyUuid }));
    await press(/^Demander l'emprunt/);
    await screen.findByText(/^Durée souhaitée/);
    expect(screen.queryByText("Choisir l'exemplaire")).toBeNull();
    await press("Envoyer la demande d'emprunt");
    await waitFor(() => expect(sentTo('/api/borrows').at(-1)).toEqual(sent));
  }
});
