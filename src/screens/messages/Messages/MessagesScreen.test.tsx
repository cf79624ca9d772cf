import { act, fireEvent, screen } from '@testing-library/react-native';

import { tellChanged } from '../../../api/client/reloads';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { DAY } from '../../../utils/durations';
import { MessagesScreen } from './MessagesScreen';

afterEach(() => jest.restoreAllMocks());

test('conversations are found by name or by their latest words, and say what is unread', async () => {
  const navigation = await openScreen('Messages', MessagesScreen);
  await screen.findByText('2 non lus');
  const field = screen.getByLabelText('Rechercher une conversation');
  const rows = () => screen.queryAllByLabelText(/^Conversation avec /);
  expect(rows()).toHaveLength(2);

  expect(screen.getByLabelText(/^Conversation avec Soa Ravonihanitra — /)).toHaveTextContent(
    'Soa RavonihanitraIl y a 6jBonjour, votre revue m’a donné envie de relire Zola.',
  );
  fireEvent.changeText(field, '  SAMEDI ');
  expect(rows()).toHaveLength(1);
  fireEvent.changeText(field, ' xyz ');
  await screen.findByText('Aucune conversation ne correspond à « xyz ».');
  fireEvent.changeText(field, 'tahina');
  const row = screen.getByLabelText(
    'Conversation avec Tahina Rakotomavo, 2 messages non lus — Tu passes samedi ?',
  );
  expect(row).toHaveTextContent(/^Tahina RakotomavoIl y a \d+minTu passes samedi \?2$/);
  const userUuid = 'a0000000-0000-4000-8000-000000000002';
  fireEvent.press(screen.getByLabelText('Avatar de Tahina Rakotomavo — Voir le profil'));
  expect(navigation.getCurrentRoute()).toMatchObject({ name: 'UserProfile', params: { userUuid } });
  act(() => navigation.goBack());
  fireEvent.press(row);
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'Conversation',
    params: { userUuid, userName: 'Tahina Rakotomavo' },
  });
});

test('a list that did not come is asked for again; who has no conversation is led to friends', async () => {
  const last_at = new Date(Date.now() - 2.5 * DAY).toISOString();
  const soa = { user_uuid: 'soa', user_name: 'Soa', last_message: null, last_at, unread: 1 };
  const replies = [
    () => Response.json({ success: false }, { status: 500 }),
    () => Response.json({ success: true, data: [soa] }),
    () => Response.json({ success: true, data: [] }),
  ];
  interrupt((request) => (request === 'GET /api/messages' ? replies[0]!() : undefined));
  const navigation = await openScreen('Messages', MessagesScreen);
  await screen.findByText(/^Impossible de charger vos conversations\. Erreur serveur \(500\)\./);
  expect(screen.queryByText('Aucune conversation')).toBeNull();
  replies.shift();
  fireEvent.press(screen.getByRole('button', { name: 'Fermer le message' }));
  await screen.findByLabelText('Conversation avec Soa, 1 message non lu — Aucun message');
  for (const text of ['1 non lu', 'Il y a 2j', '— Fin de la liste —']) screen.getByText(text);

  replies.shift();
  act(() => tellChanged('messages'));
  fireEvent.press(await screen.findByText('Voir mes amis'));
  expect(navigation.getCurrentRoute()?.name).toBe('Friends');
});
