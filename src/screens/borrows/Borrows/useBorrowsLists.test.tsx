import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { FlatList } from 'react-native';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { BorrowsScreen } from './BorrowsScreen';

const HOLDER = '034 00 000 02';

const open = (phone?: string) => openScreen('Borrows', BorrowsScreen, { phone });
const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));

afterEach(() => jest.restoreAllMocks());

test('held books come by pages, all of them again after a reload, and a search finds the last', async () => {
  await open(HOLDER);
  // By their texts: roles take seconds to look up among so many rows.
  const showMore = async (remaining: number) =>
    fireEvent.press(await screen.findByText(`Afficher plus (${remaining} restants)`));
  const seeAll = () => waitFor(() => expect(screen.queryByText(/^Afficher plus/)).toBeNull());
  const reload = () =>
    act(() => screen.UNSAFE_getByType(FlatList).props.refreshControl.props.onRefresh());
  await showMore(40);
  await showMore(20);
  await seeAll();
  await reload();
  await showMore(10);
  await seeAll();

  await reload();
  await press('Rechercher dans mes livres');
  const field = screen.getByPlaceholderText(/^Rechercher un livre/);
  fireEvent.changeText(field, ' vINGT mille ');
  await screen.findByText('Vingt mille lieues sous les mers');
  await screen.findByText('Livres que je detiens (1)');
  fireEvent.changeText(field, 'Zzz');
  await screen.findByText('Aucun résultat pour « Zzz »');
});

test('a search asks again for books that failed to come before it began', async () => {
  let fail = () => undefined as void;
  const failure = new Promise<never>((_, reject) => {
    fail = () => reject(new TypeError('offline'));
  });
  const replies = [() => failure];
  interrupt((request) =>
    request.includes('/books/mine?page=2') ? replies.shift()?.() : undefined,
  );
  await open(HOLDER);
  fireEvent.press(await screen.findByText('Afficher plus (40 restants)'));
  fireEvent.press(await screen.findByText('Afficher plus (20 restants)'));
  await screen.findByText('Chargement…');
  await press('Rechercher dans mes livres');
  fireEvent.changeText(screen.getByPlaceholderText(/^Rechercher un livre/), 'vingt mille');
  expect(screen.queryByText(/^Aucun résultat/)).toBeNull();
  await act(async () => fail());
  await screen.findByText('Vingt mille lieues sous les mers');
  const pull = () => screen.UNSAFE_getByType(FlatList).props.refreshControl.props.onRefresh();
  await act(async () => pull());
  await screen.findByText('Vingt mille lieues sous les mers');
});

test('a search that begins during a reload finds the last book too', async () => {
  let reload = () => undefined as void;
  let isSlow = false;
  interrupt((request, answer) =>
    isSlow && request.includes('/books/mine?page=1')
      ? new Promise((resolve) => (reload = () => resolve(answer())))
      : undefined,
  );
  await open(HOLDER);
  await screen.findByText('Afficher plus (40 restants)');
  isSlow = true;
  await act(async () => screen.UNSAFE_getByType(FlatList).props.refreshControl.props.onRefresh());
  await press('Rechercher dans mes livres');
  fireEvent.changeText(screen.getByPlaceholderText(/^Rechercher un livre/), 'vingt mille');
  await act(async () => reload());
  await screen.findByText('Vingt mille lieues sous les mers', {}, { timeout: 5000 });
});

test('the lists below the loans come together, so that no button moves under the finger', async () => {
  let answerLast = () => undefined as void;
  interrupt((request, answer) =>
    request.startsWith('GET /api/borrows/incoming-requests')
      ? new Promise((resolve) => (answerLast = () => resolve(answer())))
      : undefined,
  );
  await open(HOLDER);
  await screen.findByRole('button', { name: 'Actions pour Notre-Dame de Paris' });
  await act(() => new Promise((settled) => setTimeout(settled, 500)));
  expect(screen.queryByText(/^Livres que je detiens/)).toBeNull();
  await act(async () => answerLast());
  await screen.findByText(/^Demandes reçues/);
  screen.getByText(/^Livres que je detiens/);
});

test('until the service has answered, the page says no wrong number', async () => {
  const asked = interrupt((request) => {
    const isOfPage = /mine|requests/.test(request) || asked.indexOf(request) < asked.length - 1;
    return isOfPage ? new Promise(() => undefined) : undefined;
  });
  await open();
  await screen.findByText('Livres que je detiens');
  expect(screen.queryByText(/^Aucun livre/)).toBeNull();
  screen.getByText('6 / 12');
});
