import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';

import type { Borrow } from '../../../api/borrows';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { ReturnInTwoSteps } from './ReturnInTwoSteps';

function Page() {
  const [loan, setLoan] = useState<Borrow | null>({
    uuid: 'l',
    status: 'active',
    title: 'Candide',
  });
  return <ReturnInTwoSteps loan={loan} onClose={() => setLoan(null)} onReturned={jest.fn()} />;
}

test('a relay found by its hours is the receiver that the code is made for', async () => {
  const depot = { kind: 'depot', id: 3, name: "L'école", manager_name: 'Rado' };
  const items = [{ kind: 'member', uuid: 'm', name: 'Hery' }, depot];
  interrupt((request) =>
    request === 'GET /api/depots/directory'
      ? Response.json({ success: true, data: { items } })
      : undefined,
  );
  await openScreen('Borrows', Page);
  fireEvent.press(await screen.findByText('Rendre ici'));
  await screen.findByText("L'école");
  fireEvent.press(await screen.findByText('Générer QR de retour'));
  await waitFor(() =>
    expect(bodiesOf('PATCH')).toEqual([{ returnToType: 'depot', returnToId: 3 }]),
  );
});
