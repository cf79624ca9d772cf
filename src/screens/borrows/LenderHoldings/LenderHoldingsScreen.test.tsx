import { screen } from '@testing-library/react-native';

import type { Borrow } from '../../../api/borrows';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { HOUR } from '../../../utils/durations';
import { LenderHoldingsScreen } from './LenderHoldingsScreen';

const due = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString();

afterEach(() => jest.restoreAllMocks());

test('loans are told apart by how their due date stands', async () => {
  const loan = { status: 'accepted' } as const;
  const rows: Borrow[] = [
    { ...loan, uuid: '1', due_date: due(-25) },
    { ...loan, uuid: '2', due_date: due(-3) },
    { ...loan, uuid: '3', due_date: due(71) },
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
    'Emprunts en cours (2)',
    '0j restants',
    '3j restants',
    'À remettre bientôt (1)',
  ]) {
    await screen.findByText(text);
  }
});
