import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { books } from '../../../api/books';
import { places } from '../../../api/places';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { DepotBooksScreen } from './DepotBooksScreen';

afterEach(() => jest.restoreAllMocks());

test("a place's books are as many as the directory says, and lead to the book page", async () => {
  const navigation = await openScreen('DepotBooks', DepotBooksScreen, { params: { depotId: '2' } });
  await screen.findByText('Livres — Dépôt');
  const depots = (await places.depots()).data;
  const count = depots?.find(({ id }) => id === 2)?.books_count ?? 0;
  await screen.findByText(`${count} livres dans ce point relais`);

  const { items = [] } = (await places.directory()).data ?? {};
  const member = items.find(({ kind, books_count: kept = 0 }) => kind === 'member' && kept > 1)!;
  const memberUuid = member.kind === 'depot' ? '' : member.uuid;
  act(() => navigation.setParams({ depotId: '2', memberUuid, memberName: 'Onja' }));
  await screen.findByText('Livres — Onja');
  await screen.findByText(`${member.books_count} livres chez ce membre relais`);
  const lent = 'Cuisine malgache de tous les jours';
  reads(`${lent} | Perline Razafiarisoa | Emprunté | Cuisine`);
  const free = "L'Île au trésor";
  reads(`${free} | Robert Louis Stevenson | Disponible | Jeunesse`);
  fireEvent.press(screen.getByRole('button', { name: `Voir ${free}` }));
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('BookDetail'));
  const { bookUuid, ...others } = navigation.getCurrentRoute()?.params as Record<string, string>;
  expect((await books.get(bookUuid!)).data?.title).toBe(free);
  expect(others).toEqual({});
});

test('a place may have no books', async () => {
  interrupt((request) =>
    request.endsWith('/2/books') ? Response.json({ success: true, data: [] }) : undefined,
  );
  await openScreen('DepotBooks', DepotBooksScreen, { params: { depotId: 2, depotName: 'Café' } });
  await screen.findByText('Aucun livre dans ce point relais');
  screen.getByText('Livres — Café');
});

test.each([
  [{ depotId: '..' }, 'Réessayer'],
  [{ memberUuid: '.' }, 'Réessayer'],
  [{}, 'Point relais introuvable.'],
])('%j asks the service for nothing: %s', async (params, text) => {
  const asked = interrupt();
  await openScreen('DepotBooks', DepotBooksScreen, { params });
  await screen.findByText(text);
  expect(asked.filter((request) => request.endsWith('/books'))).toEqual([]);
});
