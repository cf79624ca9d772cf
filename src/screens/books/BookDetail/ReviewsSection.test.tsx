import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';

import { queryClient } from '../../../api/client/queryClient';
import { reviews } from '../../../api/reviews';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { ReviewsSection } from './ReviewsSection';

/** Has four reviews. */
const BOOK = 'b0000000-0000-4000-8000-000000000001';

const Reviews = () => <ReviewsSection bookUuid={BOOK} />;
const cards = () => screen.queryAllByRole('button', { name: /^Lire la critique « .+ » par .+/ });

afterEach(() => jest.restoreAllMocks());

test('three reviews once they have loaded, then all; a refused reload keeps them', async () => {
  let isRefused = true;
  const asked = interrupt((request) =>
    isRefused && request.startsWith('GET /api/reviews')
      ? Response.json({ success: false })
      : undefined,
  );
  const navigation = await openScreen('BookDetail', Reviews, { params: { bookUuid: BOOK } });
  const retry = await screen.findByRole('button', { name: 'Réessayer' });
  expect(screen.queryByText(/^Aucune critique/)).toBeNull();
  isRefused = false;
  fireEvent.press(retry);
  await screen.findByText('Critiques (4)');
  expect(cards()).toHaveLength(3);
  fireEvent.press(screen.getByRole('link', { name: 'Voir toutes les critiques de ce livre' }));
  expect(cards()).toHaveLength(4);
  reads(`
    Gavroche vaut le détour |
    Les chapitres sur les égouts m'ont perdue, les barricades m'ont rattrapée. |
    Soa Ravonihanitra | 2`);

  const list = (await reviews.ofBook(BOOK)).data;
  isRefused = true;
  fireEvent.press(cards()[3]!);
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'ReviewDetail',
    params: { reviewUuid: list?.[3]?.uuid },
  });
  act(() => navigation.goBack());
  await waitFor(() =>
    expect(asked.filter((request) => request.startsWith('GET /api/reviews'))).toHaveLength(4),
  );
  expect(cards()).toHaveLength(4);
});

test('a book known to have no reviews has none after a refused reload, then one, then three', async () => {
  const one = { uuid: 'r', title: 'Bref', rating: 3, comments_count: 0, likes_count: 5 };
  const three = ['Bref', 'Long', 'Bon'].map((title) => ({ ...one, uuid: title, title }));
  const answers: object[] = [{ success: true, data: [] }, { success: false }];
  interrupt((request) =>
    request.startsWith('GET /api/reviews') ? Response.json(answers.shift()) : undefined,
  );
  const navigation = await openScreen('BookDetail', Reviews, { params: { bookUuid: BOOK } });
  await screen.findByText(/^Aucune critique/);
  act(() => navigation.navigate('About'));
  act(() => navigation.goBack());
  await waitFor(() => expect([answers, queryClient.isFetching()]).toEqual([[], 0]));
  expect(screen.getByText(/^Aucune critique/)).toBeOnTheScreen();

  answers.push({ success: true, data: [one] }, { success: true, data: three });
  act(() => navigation.navigate('About'));
  act(() => navigation.goBack());
  await screen.findByText('Critiques (1)');
  reads('Critiques (1) | Bref | Anonyme | 5');
  const stars = within(cards()[0]!).UNSAFE_getAllByProps({ name: 'star' });
  expect(stars.map(({ props }) => props.fill !== 'none')).toEqual([true, true, true, false, false]);
  act(() => navigation.navigate('About'));
  act(() => navigation.goBack());
  await screen.findByText('Critiques (3)');
  expect(cards()).toHaveLength(3);
  expect(screen.queryByRole('link')).toBeNull();
});
