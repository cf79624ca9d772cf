import { screen } from '@testing-library/react-native';

import type { Borrow } from '../../../../api/borrows';
import { interrupt } from '../../../../testing/interrupt';
import { openScreen } from '../../../../testing/openScreen';
import { DAY } from '../../../../utils/durations';
import { LenderHoldingsScreen } from './LenderHoldingsScreen';

const due = (days: number) => new Date(Date.now() + days * DAY).toISOString();

afterEach(() => jest.restoreAllMocks());

test('loans are told apart by how their due date stands', async () => {
  const loan = { status: 'accepted' } as const;
  const rows: Borrow[] = [
    { ...loan, uuid: '1', due_date: due(-1) },
    { ...loan, uuid: '2', due_date: due(0) },
    { ...loan, uuid: '3', due_date: due(3) },
    // It may still be brought to a relay point.
    { ...loan, uuid: '7', due_date: due(-1), relay_deadline: due(2) },
    { ...loan, uuid: '4', due_date: 'soon' },
    { ...loan, uuid: '5', due_date: due(1), returned_at: due(-1) },
    { ...loan, uuid: '6', due_date: due(1), status: 'returned' },
  ];
  interrupt((request) =>
    request.endsWith('/holdings') ? Response.json({ success: true, data: rows }) : undefined,
  );
  // No route leads to it yet.
  await openScreen('PickupRequests', LenderHoldingsScreen);
  for (const text of [
    'En retard (1)',
    'En retard de 1j',
    'Emprunts en cours (3)',
    '0j restants',
    '2j restants',
    '3j restants',
    'À remettre bientôt (1)',
  ]) {
    await screen.findByText(text);
  }
});
