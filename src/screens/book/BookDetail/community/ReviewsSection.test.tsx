import { act, fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';

import { interrupt } from '../../../../testing/interrupt';
import { openScreen } from '../../../../testing/openScreen';
import { ReviewsSection } from './ReviewsSection';

/** Has four reviews. */
const BOOK = 'b0000000-0000-4000-8000-000000000001';

function Page() {
  const [returns, setReturns] = useState(0);
  return (
    <>
      <Text onPress={() => setReturns(returns + 1)}>Revenir</Text>
      <ReviewsSection bookUuid={BOOK} refreshNonce={returns} />
    </>
  );
}

const cards = () => screen.queryAllByRole('button', { name: /^Lire la critique « .+ » par .+/ });

afterEach(() => jest.restoreAllMocks());

test('three reviews at first, then all; a refused reload keeps them', async () => {
  let isRefused = false;
  const asked = interrupt((request) =>
    isRefused && request.startsWith('GET /api/reviews')
      ? Response.json({ success: false })
      : undefined,
  );
  await openScreen('BookDetail', Page, { params: { bookUuid: BOOK } });
  await screen.findByText('Critiques (4)');
  expect(cards()).toHaveLength(3);
  fireEvent.press(screen.getByRole('link', { name: 'Voir toutes les critiques de ce livre' }));
  expect(cards()).toHaveLength(4);

  isRefused = true;
  await act(async () => fireEvent.press(screen.getByText('Revenir')));
  expect(asked.filter((request) => request.startsWith('GET /api/reviews'))).toHaveLength(2);
  expect(cards()).toHaveLength(4);
});
