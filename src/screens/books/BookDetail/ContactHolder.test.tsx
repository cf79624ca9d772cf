import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Linking } from 'react-native';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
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
  await press(/^Ouvrir WhatsApp /);
  await screen.findByText("Impossible d'ouvrir WhatsApp.");
  expect(link.mock.calls).toEqual([
    [expect.stringMatching(/^tel:/)],
    [expect.stringMatching(/\/\d+$/)],
  ]);
  await press(/^Fermer le modal/);
  await waitFor(() => expect(screen.queryByText(/^Pour contacter l'équipe/)).toBeNull());
});

test('a relay point is reached by its details, a member by a message, after the choice', async () => {
  const navigation = await open(AT_MEMBER_AND_RELAY);
  const choose = async (name: RegExp) => {
    await press(/^Choisir un détenteur de "Les Misérables"/);
    fireEvent.press(await screen.findByRole('radio', { name }));
    await press(/^Ouvrir la conversation ou les coordonnées/);
  };
  await choose(/^Point relais : /);
  await screen.findByText(/^Pour récupérer ce livre en point relais/);
  await press(/^Fermer le modal/);

  interrupt((request) =>
    request.includes('/api/depots') ? new Response('', { status: 500 }) : undefined,
  );
  await choose(/^Point relais : /);
  await screen.findByText(/^Impossible de charger/);
  await press(/^Fermer le modal/);

  await choose(/ — État : | — Détenteur de ce livre/);
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'Conversation',
      params: {
        context: 'book',
        bookUuid: AT_MEMBER_AND_RELAY,
        prefillMessage: expect.stringMatching(
          /^Bonjour .+, au sujet du livre « Les Misérables » par Victor Hugo\. $/,
        ),
      },
    }),
  );
});
