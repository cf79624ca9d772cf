import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Linking } from 'react-native';

import type { BookCopy } from '../../../api/books';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { BookDetailScreen } from './BookDetailScreen';

const AT_HEAD_OFFICE = 'b0000000-0000-4000-8000-000000000017';
const AT_MEMBER_AND_RELAY = 'b0000000-0000-4000-8000-000000000001';

const open = (bookUuid: string) =>
  openScreen('BookDetail', BookDetailScreen, { params: { bookUuid } });
const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));

afterEach(() => jest.restoreAllMocks());

test('the head office is called, or the page says that it cannot be', async () => {
  const link = jest.spyOn(Linking, 'openURL').mockRejectedValue(new Error('No such application'));
  await open(AT_HEAD_OFFICE);
  await press(/^Contacter Tezi Varandel \(équipe\)/);
  await press(/^Appeler le /);
  await screen.findByText("Impossible d'ouvrir le téléphone.");
  reads(`
    ci-dessous. | Email | contact@tezi-varandel.example | Téléphone | 034 00 000 00 |
    WhatsApp | +261 34 00 000 00 | Adresse | Escalier`);
  await press(/^Ouvrir WhatsApp /);
  await screen.findByText("Impossible d'ouvrir WhatsApp.");
  await press(/^Envoyer un email à /);
  await screen.findByText("Impossible d'ouvrir l'email.");
  expect(link.mock.calls).toEqual([
    ['tel:0340000000'],
    [expect.stringMatching(/\/261340000000$/)],
    ['mailto:contact@tezi-varandel.example'],
  ]);
  await press(/^Fermer le modal/);
  await waitFor(() => expect(screen.queryByText(/^Pour contacter l'équipe/)).toBeNull());
});

test('a choice that was given up opens nothing, and another can be made', async () => {
  const at = (place: Partial<BookCopy>, uuid: string): BookCopy => ({ uuid, ...place });
  const soa: Partial<BookCopy> = {
    current_location_type: 'member',
    holder_uuid: 'soa',
    holder_name: 'Soa',
  };
  const relay: Partial<BookCopy> = {
    current_location_type: 'depot',
    current_depot_id: 1,
    depot_name: 'Relais Ivandry',
  };
  const data = [
    at(soa, '1'),
    at(soa, '2'),
    at(relay, '3'),
    at({ current_location_type: 'unknown' }, '4'),
  ];
  let answer = () => undefined as void;
  const isAnswered = new Promise<void>((resolve) => (answer = resolve));
  interrupt((request) => {
    if (request.includes('/copies')) return Response.json({ success: true, data });
    return request.includes('/api/depots')
      ? isAnswered.then(() => Response.json({ success: true, data: [] }))
      : undefined;
  });
  const navigation = await open(AT_HEAD_OFFICE);
  await press(/^Choisir un détenteur/);
  const row = await screen.findByRole('radio', { name: /^Point relais/ });
  reads(`
    Choisir le détenteur | Soa | 2 exemplaires chez ce détenteur |
    Point relais : Relais Ivandry | Voir les coordonnées du point relais |
    Tezi Varandel (équipe) | Siège Tezi Varandel — voir les coordonnées de l'équipe`);
  fireEvent.press(row);
  await press(/^Ouvrir la conversation/);
  await press(/^Annuler et fermer la sélection/);
  await waitFor(() => expect(screen.queryByRole('radio')).toBeNull());
  await act(async () => answer());
  // Its name is longer until the answer is there.
  await press(/ à contacter$/);
  fireEvent.press(await screen.findByRole('radio', { name: /^Soa/ }));
  expect(screen.queryByText(/^Coordonnées du point relais introuvables/)).toBeNull();
  await press(/^Ouvrir la conversation/);
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'Conversation',
      params: { userUuid: 'soa' },
    }),
  );
});

test('a relay point is reached by its details, a member by a message, after the choice', async () => {
  const navigation = await open(AT_MEMBER_AND_RELAY);
  const choose = async (name: RegExp) => {
    await press(/^Choisir un détenteur de "Les Misérables"/);
    const row = await screen.findByRole('radio', { name });
    const goOn = screen.getByRole('button', { name: /^Ouvrir la conversation/ });
    expect(goOn).toBeDisabled();
    fireEvent.press(row);
    await press(/^Ouvrir la conversation ou les coordonnées/);
  };
  await choose(/^Point relais : /);
  await screen.findByText(/^Pour récupérer ce livre en point relais/);
  reads(`
    ci-dessous. | Téléphone | 034 00 000 03 |
    Adresse | Lot 14, rue du Marais, Ankorondrano - Antananarivo |
    Horaires | Lun-Sam 8h-18h | Fermer`);
  await press(/^Fermer le modal/);

  const answers = [Response.json({ success: true, data: [] }), new Response('', { status: 500 })];
  interrupt((request) => (request.includes('/api/depots') ? answers.shift() : undefined));
  for (const told of [
    'introuvables. Réessayez plus tard. | Aucune coordonnée',
    'Vérifiez votre connexion et réessayez. | Fermer',
  ]) {
    await choose(/^Point relais : /);
    await waitFor(() => reads(told));
    await press(/^Fermer le modal/);
  }

  await choose(/ — État : | — Détenteur de ce livre/);
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'Conversation',
      params: {
        userName: 'Tahina Rakotomavo',
        context: 'book',
        bookUuid: AT_MEMBER_AND_RELAY,
        prefillMessage: expect.stringMatching(
          /^Bonjour Tahina Rakotomavo, au sujet du livre « Les Misérables » par Victor Hugo\. $/,
        ),
      },
    }),
  );
});
