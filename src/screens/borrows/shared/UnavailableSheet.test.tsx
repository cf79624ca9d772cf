import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { UnavailableSheet } from './UnavailableSheet';

afterEach(() => jest.restoreAllMocks());

test('a refused answer keeps the sheet and its reason, an accepted one closes it', async () => {
  const onClose = jest.fn();
  const onSuccess = jest.fn();
  const answers = [
    { success: false, message: 'Demande introuvable' },
    { success: true, message: '' },
  ];
  const asked = interrupt((request) =>
    request === 'PATCH /api/borrows/r-1/respond' ? Response.json(answers.shift()) : undefined,
  );
  await openScreen('Borrows', () => (
    <UnavailableSheet
      visible
      borrowUuid="r-1"
      borrowerName=" Miora  Rasoa"
      onClose={onClose}
      onSuccess={onSuccess}
    />
  ));
  await screen.findByText(/^Miora ne perd pas sa place : sa demande reste active/);
  const reason = screen.getByRole('radio', { name: 'Livre indisponible' });
  fireEvent.press(reason);
  const send = () => screen.getByRole('button', { name: /^Transmettre à l'admin/ });
  fireEvent.press(send());
  fireEvent.press(send());
  expect(reason).toBeDisabled();
  await screen.findByText('Demande introuvable');
  expect(reason).toBeChecked();
  expect(onClose).not.toHaveBeenCalled();

  fireEvent.press(reason);
  fireEvent.press(send());
  await screen.findByText('Transmise — la demande reste active.');
  await waitFor(() => expect(onSuccess).toHaveBeenCalledTimes(1));
  expect(onClose).toHaveBeenCalledTimes(1);
  expect(asked.filter((request) => request.startsWith('PATCH'))).toHaveLength(2);
  const bodies = jest
    .mocked(fetch)
    .mock.calls.flatMap(([, init]) => (init?.method === 'PATCH' ? [String(init.body)] : []));
  expect(bodies.map((body) => JSON.parse(body))).toEqual([
    { action: 'unavailable', reason: 'Livre indisponible' },
    { action: 'unavailable' },
  ]);
});
