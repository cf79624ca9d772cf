import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { Alert } from 'react-native';

import type { Borrow } from '../../api/borrows';
import { interrupt } from '../../testing/interrupt';
import { openScreen } from '../../testing/openScreen';
import { BorrowsScreen } from './BorrowsScreen';

const HOLDER = '034 00 000 02';
const RELAY = '034 00 000 03';

const open = (phone?: string) => openScreen('Borrows', BorrowsScreen, { phone });
const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
const inDays = (days: number) => new Date(Date.now() + days * 86_400_000 - 60_000).toISOString();
const confirm = (dialog: jest.SpyInstance) =>
  act(async () => dialog.mock.lastCall?.[2]?.at(-1)?.onPress?.());

afterEach(() => jest.restoreAllMocks());

const BORROWED: Partial<Borrow> = {
  book: { uuid: 'b', title: 'Candide', author: 'Voltaire' },
  owner_uuid: 'o',
  owner_name: 'Lova',
  due_date: inDays(10),
};
const PASS_ON = 'Transférer au suivant';
const RELAY_POINT = 'Rendre à un Point Relais';
const CONTACT = 'Contacter Lova';
const EXTEND = 'Demander une extension';
const CODE = 'Afficher le QR de retour';

test.each<[loan: Partial<Borrow>, card: (string | RegExp)[], choices: string[]]>([
  [{ status: 'active', queue_count: null }, ['10j', 'Rendre au relais'], [RELAY_POINT, CONTACT, EXTEND]],
  [
    { status: 'active', queue_count: '2', days_left: 3 },
    ["Plus que 3j avant l'échéance", 'Pensez à le passer au suivant.', 'Transférer au suivant'],
    [PASS_ON, RELAY_POINT, CONTACT, EXTEND],
  ],
  [
    { status: 'overdue', queue_count: 1, days_left: -2, is_retroactive: 1, holder_is_org: 1 },
    ['En retard de 2j', /^Prêt rétroactif/],
    [PASS_ON, RELAY_POINT, EXTEND],
  ],
  [
    { status: 'relay_pending', queue_count: 1, relay_deadline: inDays(1) },
    ['1j', /^Délai de grâce — déposez avant le \d/, 'Transférer au suivant'],
    [RELAY_POINT, CONTACT],
  ],
  [
    { status: 'return_pending', queue_count: 0, due_date: null, pickup_depot_id: 4 },
    ['14j', /^Ce livre est disponible dans un point relais/, 'Relais disponibles à une date'],
    [CODE, CONTACT],
  ],
])('a loan that is %j', async (loan, card, choices) => {
  const rows = [{ ...BORROWED, uuid: 'l', ...loan }];
  interrupt((request) =>
    request === 'GET /api/borrows/mine?limit=100'
      ? Response.json({ success: true, data: rows })
      : undefined,
  );
  await open();
  await press('Actions pour Candide');
  card.forEach((text) => screen.getByText(text));
  const sheet = within((await screen.findByText('Que voulez-vous faire ?')).parent!.parent!);
  const offered = sheet.getAllByRole('button').map(({ props }) => props.accessibilityLabel);
  expect(offered).toEqual(choices);
});
