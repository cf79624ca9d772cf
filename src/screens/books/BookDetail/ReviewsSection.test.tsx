import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { queryClient } from '../../../api/client/queryClient';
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

  isRefused = true;
  fireEvent.press(cards()[3]!);
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'ReviewDetail',
    params: { reviewUuid: expect.any(String) },
  });
  act(() => navigation.goBack());
  await waitFor(() =>
    expect(asked.filter((request) => request.startsWith('GET /api/reviews'))).toHaveLength(3),
  );
  expect(cards()).toHaveLength(4);
});

test('a book known to have no reviews still has none after a refused reload', async () => {
  const answers = [{ success: true, data: [] }, { success: false }];
  interrupt((request) =>
    request.startsWith('GET /api/reviews') ? Response.json(answers.shift()) : undefined,
  );
  const navigation = await openScreen('BookDetail', Reviews, { params: { bookUuid: BOOK } });
  await screen.findByText(/^Aucune critique/);
  act(() => navigation.navigate('About'));
  act(() => navigation.goBack());
  await waitFor(() => expect([answers, queryClient.isFetching()]).toEqual([[], 0]));
  expect(screen.getByText(/^Aucune critique/)).toBeOnTheScreen();
});
