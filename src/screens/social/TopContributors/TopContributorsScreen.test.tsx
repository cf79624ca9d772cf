import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import type { MemberSummary } from '../../../api/members';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { TopContributorsScreen } from './TopContributorsScreen';

afterEach(() => jest.restoreAllMocks());

test('the ranking as the service gives it, asked for again when it did not come', async () => {
  const member = (name: string, count: number, more?: Partial<MemberSummary>) => ({
    uuid: name,
    name,
    review_count: count,
    total_borrows: 3,
    ...more,
  });
  const data = [
    member('Soa', 14, { rating: 4.5, pseudo: 'Soa lit', city: 'Toamasina' }),
    member('Aina', 10, { rating: 0 }),
    member('Rivo', 11),
    member('Lala', 1, { is_relay_member: 1 }),
  ];
  let isCut = true;
  interrupt((request) => {
    if (!request.endsWith('/top-contributors?period=month')) return undefined;
    return isCut ? Response.json({ success: false }) : Response.json({ success: true, data });
  });
  const navigation = await openScreen('TopContributors', TopContributorsScreen);
  const retry = await screen.findByRole('button', { name: 'Réessayer' });
  expect(screen.queryByText('Aucune revue publiée pour le moment')).toBeNull();
  isCut = false;
  fireEvent.press(retry);

  const names = (await screen.findAllByRole('button', { name: /revue/ })).map(
    ({ props }) => props.accessibilityLabel,
  );
  expect(names).toEqual([
    '1. Soa lit, 14 revues',
    '2. Aina, 10 revues',
    '3. Rivo, 11 revues',
    '4. Lala, 1 revue',
  ]);
  for (const text of ['+4', ' · ⭐ 4.5', '+1', 'Relais', '4', 'revue', 'Toamasina'])
    screen.getByText(text);
  reads('14 | revues | 3 échanges');
  expect(screen.queryByText('3')).toBeNull();
  fireEvent.press(screen.getByText('Lala'));
  await waitFor(() => expect(navigation.getCurrentRoute()?.params).toEqual({ userUuid: 'Lala' }));
});
