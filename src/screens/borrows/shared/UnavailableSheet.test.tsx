import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';

import type { Borrow } from '../../../api/borrows';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { UnavailableSheet } from './UnavailableSheet';

afterEach(() => jest.restoreAllMocks());

function Sheet() {
  const [request, setRequest] = useState<Borrow | null>({
    uuid: 'r-1',
    status: 'pending',
    borrower_name: ' Miora  Rasoa',
  });
  return <UnavailableSheet request={request} onClose={() => setRequest(null)} />;
}

test('a refused answer keeps the sheet and its reason, an accepted one closes it', async () => {
  const answers = [
    { success: false, message: 'Demande introuvable' },
    { success: true, message: '' },
  ];
  const asked = interrupt((request) =>
    request === 'PATCH /api/borrows/r-1/respond' ? Response.json(answers.shift()) : undefined,
  );
  await openScreen('Borrows', Sheet);
  await screen.findByText(/^Miora ne perd pas sa place : sa demande reste active/);
  const reason = screen.getByRole('radio', { name: 'Livre indisponible' });
  fireEvent.press(reason);
  const send = () => screen.getByRole('button', { name: /^Transmettre à l'admin/ });
  fireEvent.press(send());
  fireEvent.press(send());
  expect(reason).toBeDisabled();
  await screen.findByText('Demande introuvable');
  expect(reason).toBeChecked();

  fireEvent.press(reason);
  fireEvent.press(send());
  await screen.findByText('Transmise — la demande reste active.');
  await waitFor(() => expect(screen.queryByRole('radio')).toBeNull());
  expect(asked.filter((request) => request.startsWith('PATCH'))).toHaveLength(2);
  expect(bodiesOf('PATCH')).toEqual([
    { action: 'unavailable', reason: 'Livre indisponible' },
    { action: 'unavailable' },
  ]);
});
