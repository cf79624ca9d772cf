import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { FlatList } from 'react-native';

import type { RelayMember } from '../../../api/places';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { RelayMembersScreen } from './RelayMembersScreen';

const MINE = '034 00 000 03';

afterEach(() => jest.restoreAllMocks());

test('the first answer, when it comes last, does not take the distances away', async () => {
  let answerFirst = () => undefined as void;
  interrupt((request, answer) =>
    request === 'GET /api/depots/relays'
      ? new Promise((resolve) => (answerFirst = () => resolve(answer())))
      : undefined,
  );
  const navigation = await openScreen('RelayMembers', RelayMembersScreen, { phone: MINE });
  const distances = await screen.findAllByText(/^\d+(\.\d)? k?m$/);
  await act(async () => answerFirst());
  expect(screen.getAllByText(/^\d+(\.\d)? k?m$/)).toHaveLength(distances.length);

  // The signed-in member is in the list too, and does not write to themselves.
  expect(screen.queryByRole('button', { name: /^Contacter Voahirana/ })).toBeNull();
  fireEvent.press(screen.getByRole('button', { name: 'Gérer mes transferts' }));
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'RelayTransfer',
    params: { depotId: 1, depotName: expect.stringMatching(/^Relais — ./) },
  });
});

test('what the cards say; the one that a link leads to comes into view', async () => {
  const scroll = jest.spyOn(FlatList.prototype, 'scrollToIndex');
  const rows: RelayMember[] = [
    {
      member_uuid: 'a',
      member_name: 'Onja',
      address: 'Lot 2',
      description: 'Le soir.',
      distance_km: 0.9996,
      relay_hours: '"Lun 8h-9h"',
    },
    {
      uuid: 'x',
      member_uuid: 'b',
      member_name: 'Hery',
      city: 'Ivato',
      books_in_transit: 2,
      latitude: -18.87912,
      longitude: 47.50746,
    },
  ];
  interrupt((request) =>
    request.includes('/relays') ? Response.json({ success: true, data: rows }) : undefined,
  );
  const navigation = await openScreen('RelayMembers', RelayMembersScreen, {
    params: { relayUuid: 'x' },
  });
  await screen.findByLabelText('Membre-relais Hery, Ivato');
  reads(`Onja | Localisation non précisée | Lot 2 | 0 | transit | Le soir. | 1000 m | Lun 8h-9h |
    Contacter`);
  reads('Hery | Ivato | 2 | transit | Contacter');
  expect(screen.queryByLabelText('Voir Onja sur la carte')).toBeNull();
  await waitFor(() => expect(scroll).toHaveBeenCalledWith(expect.objectContaining({ index: 1 })));
  fireEvent.press(screen.getByRole('button', { name: /^Contacter Hery/ }));
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'Conversation',
    params: { userUuid: 'b', userName: 'Hery' },
  });
  act(() => navigation.goBack());
  fireEvent.press(screen.getByText('Hery'));
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'UserProfile',
    params: { userUuid: 'b' },
  });
  act(() => navigation.goBack());
  // Their home is shown, but not the very house.
  fireEvent.press(screen.getByRole('button', { name: 'Voir Hery sur la carte' }));
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'Map',
    params: { focusLat: -18.879, focusLng: 47.507, focusLabel: 'Hery', focusSub: 'Ivato' },
  });
});

test('a refused list says why', async () => {
  interrupt((request) =>
    request.includes('/relays') ? Response.json({ success: false, message: 'Non.' }) : undefined,
  );
  await openScreen('RelayMembers', RelayMembersScreen);
  await screen.findByText('Non.');
  expect(screen.queryByText('Aucun membre-relais disponible')).toBeNull();
});
