import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { tellChanged } from '../../../api/client/reloads';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { CorvaneScreen } from './CorvaneScreen';

const cards = () =>
  screen.queryAllByLabelText(/^Salon /).map((card) => String(card.props.accessibilityLabel));
const search = (text: string) =>
  fireEvent.changeText(screen.getByLabelText('Rechercher un salon…'), text);

afterEach(() => jest.restoreAllMocks());

test("each salon stands once: the member's own, those joined, then the others, also while searching", async () => {
  const asked = interrupt();
  const navigation = await openScreen('Corvane', CorvaneScreen);
  await screen.findByLabelText(/^Salon Chez Miora/);
  expect(cards().slice(0, 5)).toEqual([
    'Salon Chez Miora — Poésie malgache — vous êtes membre. 3 membres, 1 message',
    'Salon Le café des lecteurs — Un roman par mois — vous êtes membre. 6 membres, 70 messages',
    expect.stringMatching(/^Salon Été 2026 .*vous êtes membre/),
    expect.stringMatching(/^Salon Sans livre .*vous êtes membre/),
    expect.not.stringMatching(/vous êtes membre/),
  ]);
  expect(new Set(cards()).size).toBe(cards().length);
  // The card's own button speaks for the rest of it.
  const shown = (text: string | RegExp) =>
    screen.queryAllByText(text, { includeHiddenElements: true });
  const roles = ['Créateur', 'Mod', 'Membre', 'Archivé'];
  expect(roles.map((text) => shown(text).length)).toEqual([1, 0, 3, 1]);
  expect(shown(/^Créé par Tahina Rakotomavo le \d+ \S+ \d{4}$/)).not.toHaveLength(0);
  expect(shown('On lit ensemble, on en parle quand on veut.')).toHaveLength(1);

  reads('Chez Miora | Créateur | Privé | Poésie malgache | Créé par Miora Rasolofonirina le');
  reads(
    'Le café des lecteurs | Membre | Public | Un roman par mois | On lit ensemble, on en parle',
  );
  reads('Bienvenue dans « Chez Miora » ! | 30j | 3 | · | 1 | Ouvrir');
  reads('6 | · | 70 | 2 | Ouvrir');
  // A private salon shows nothing of what is said in it, and has to be asked.
  reads(
    `Les classiques du soir | Privé | Dix-neuvième siècle |
    Créé par Tahina Rakotomavo le 7 avril 2026 | 1 | · | 1 | Rejoindre`,
  );
  reads('Bienvenue dans « Policier à Analakely » ! | 35j | 1 | · | 1 | Ouvrir');
  search('tra');
  search('traducteurs');
  await waitFor(() => expect(cards()).toHaveLength(5));
  expect(cards().at(-1)).toMatch(/^Salon Cercle des traducteurs/);
  expect(asked.filter((request) => request.includes('&q='))).toEqual([
    'GET /api/corvane?limit=20&offset=0&q=traducteurs',
  ]);

  fireEvent.press(screen.getByLabelText(/^Salon Cercle/));
  const params = { uuid: '5a000000-0000-4000-8000-000000000004', name: 'Cercle des traducteurs' };
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({ name: 'CorvaneRoom', params }),
  );
  act(() => navigation.goBack());
  fireEvent.press(await screen.findByLabelText('Ouvrir Le café des lecteurs'));
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'CorvaneRoom',
    params: { uuid: '5a000000-0000-4000-8000-000000000001', name: 'Le café des lecteurs' },
  });
});

test.each([409, 200])(
  'a private salon is asked once, and waits, also with status %s',
  async (status) => {
    const asked = interrupt((request, answer) =>
      request.endsWith('/join')
        ? answer().then(async (refusal) =>
            Response.json({ ...(await refusal.json()), success: status === 200 }, { status }),
          )
        : undefined,
    );
    await openScreen('Corvane', CorvaneScreen, { phone: '034 00 000 03' });
    const join = await screen.findByLabelText('Rejoindre Cercle des traducteurs');
    reads('Le café des lecteurs | Mod | Public');
    fireEvent.press(join);
    fireEvent.press(join);
    await screen.findByLabelText('Demande en attente pour le salon Cercle des traducteurs');
    await screen.findByText('Votre demande a été envoyée au créateur du salon.');
    expect(asked.filter((request) => request.endsWith('/join'))).toHaveLength(1);
    fireEvent.press(screen.getByLabelText('Rejoindre Chez Miora'));
    await screen.findByLabelText('Demande en attente pour le salon Chez Miora');
    screen.getByLabelText('Demande en attente pour le salon Cercle des traducteurs');
  },
);

test('a request whose answer was lost waits too, also where nobody outside may read the salon', async () => {
  const isJoin = (request: string) => request.endsWith('/join');
  const asked = interrupt((request, answer) => {
    if (isJoin(request) && asked.filter(isJoin).length === 1) return loseAnswer(answer);
    return /^GET .*corvane\/5a/.test(request)
      ? Response.json({ success: false, message: 'Accès refusé.' }, { status: 403 })
      : undefined;
  });
  await openScreen('Corvane', CorvaneScreen);
  fireEvent.press(await screen.findByLabelText('Rejoindre Cercle des traducteurs'));
  await screen.findByLabelText('Demande en attente pour le salon Cercle des traducteurs');
});

test('who was invited gets in at once, unless the service refuses', async () => {
  let isRefused = true;
  interrupt((request) =>
    isRefused && request.endsWith('/join')
      ? Response.json({ success: false, message: 'Pas maintenant.' })
      : undefined,
  );
  await openScreen('Corvane', CorvaneScreen);
  const join = 'Rejoindre Les classiques du soir';
  fireEvent.press(await screen.findByLabelText(join));
  await screen.findByText('Pas maintenant.');
  isRefused = false;
  fireEvent.press(screen.getByLabelText(join));
  await screen.findByText('Vous avez rejoint « Les classiques du soir »');
  await screen.findByLabelText(/^Salon Les classiques du soir .*vous êtes membre/);
});

test.each([
  ['034 00 000 04', true],
  ['034 00 000 11', false],
])('%s may open a salon: %s; who finds none can go on', async (phone, mayCreate) => {
  let empty = 'GET /api/corvane/mine';
  interrupt((request) =>
    request.startsWith(empty) ? Response.json({ success: true, data: [] }) : undefined,
  );
  const navigation = await openScreen('Corvane', CorvaneScreen, { phone });
  await screen.findByLabelText(/^Salon Chez Miora/);
  const create = (label: string) => {
    const buttons = screen.queryAllByLabelText(label);
    expect(buttons).toHaveLength(mayCreate ? 1 : 0);
    for (const button of buttons) {
      fireEvent.press(button);
      const route = { name: 'CorvaneForm', params: { salon: null } };
      expect(navigation.getCurrentRoute()).toMatchObject(route);
      act(() => navigation.goBack());
    }
  };
  create('Créer');
  // The first page of own salons lacks this one: its `my_role` tells that the member is in.
  const own = /^Salon Cercle des traducteurs .*vous êtes membre/;
  expect(screen.queryAllByLabelText(own)).toHaveLength(mayCreate ? 1 : 0);
  search(' xyz ');
  await screen.findByLabelText(/^Aucun salon ne correspond à « xyz »/);
  fireEvent.press(screen.getByLabelText('Explorer les salons publics'));
  await screen.findByLabelText(/^Salon Chez Miora/);
  empty = 'GET /api/corvane';
  act(() => tellChanged('salons'));
  await screen.findByText('Aucun salon pour le moment');
  create('Créer un salon');
});
