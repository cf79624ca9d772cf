import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert } from 'react-native';

import { TeziAlert, type TeziAlertDescription } from '../../../feedback/TeziAlert';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { AdminSettingsScreen } from './AdminSettingsScreen';

const open = (phone = '034 00 000 06') =>
  openScreen('AdminSettings', AdminSettingsScreen, { phone, from: 'AdminDashboard' });
const LIMIT = 'Emprunts simultanés';

afterEach(() => jest.restoreAllMocks());

test('a setting says what it may be and who changed it, and goes back to its usual value', async () => {
  const asked = interrupt((request) =>
    request.endsWith('/pause-status')
      ? Response.json({ success: true, data: { paused: true, reason: '', updatedByName: 'Lala' } })
      : undefined,
  );
  const ask = jest.spyOn(TeziAlert, 'show').mockReturnValue();
  const navigation = await open();
  await screen.findByText('● Emprunts actuellement suspendus par Lala.');
  await screen.findByLabelText(LIMIT);
  reads(`${LIMIT} | Combien de livres un membre peut avoir à la fois. | 1–20`);
  reads('Confirmation des réservations (heures) | 1–∞');
  // A list needs a comma, which the keyboard for numbers lacks on some phones.
  const days = screen.getByLabelText('Rappels avant la date de retour (jours)');
  expect(days).toHaveProp('keyboardType', 'default');
  screen.getByText('Modifié le 2 mars 2026 par Hasina Raveloarison');
  fireEvent.changeText(screen.getByLabelText(LIMIT), '7');
  fireEvent.press(screen.getByLabelText(`Réinitialiser ${LIMIT}`));
  const [{ message, buttons }] = ask.mock.lastCall as unknown as [TeziAlertDescription];
  expect(message).toBe(`"${LIMIT}" sera remis à sa valeur par défaut.`);
  act(() => void buttons?.at(-1)?.onPress?.());
  await screen.findByText('Valeur par défaut rétablie.');
  expect(screen.getByLabelText(LIMIT)).toHaveProp('value', '3');
  expect(asked).toContain('POST /api/admin/settings/reset/borrow_limit');
  fireEvent.press(screen.getByLabelText('Ouvrir le panneau des feature flags'));
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('FeatureFlags'));
});

test('a setting tells its range, and when it was changed', async () => {
  const settings = [
    {
      key_name: 'borrow_limit',
      label: 'Limite',
      description: 'Par membre.',
      value: 3,
      min_value: 1,
      max_value: 20,
      // In Madagascar, it is the next day already.
      updated_at: '2026-03-04T22:30:00Z',
      updated_by_name: 'Lala',
    },
    {
      key_name: 'borrow_duration_default',
      label: 'Durée',
      max_value: 30,
      updated_at: '2026-03-04T10:00:00Z',
    },
    { key_name: 'borrow_duration_min', label: 'Minimum', min_value: 7, max_value: null },
    { key_name: 'borrow_duration_max', label: 'Maximum', min_value: null, max_value: null },
  ];
  let reply = () => undefined as void;
  const held = new Promise<void>((resolve) => (reply = resolve));
  interrupt((request) =>
    request === 'GET /api/admin/settings'
      ? held.then(() => Response.json({ success: true, data: settings }))
      : undefined,
  );
  await open();
  await screen.findByText('Emprunts actifs — les membres peuvent emprunter normalement.');
  expect(screen.queryByText('borrow_limit')).toBeNull();
  reply();
  await screen.findByText('Limite');
  reads(`Emprunts | Limite | Par membre. | 1–20 | Modifié le 5 mars 2026 par Lala |
    Durée | –30 | Modifié le 4 mars 2026 | Minimum | 7–∞ | Maximum |
    Prolongations | max_extensions_borrower | Ce paramètre n'existe pas encore`);
});

test('a refused value stays in its field, and so does what is typed during a save', async () => {
  let release = () => {};
  let isHeld = false;
  const asked = interrupt((request, answer) =>
    isHeld && request.startsWith('PATCH')
      ? new Promise<void>((resolve) => (release = resolve)).then(answer)
      : undefined,
  );
  const navigation = await open();
  const field = await screen.findByLabelText(LIMIT);
  const save = () => fireEvent.press(screen.getByLabelText(`Enregistrer ${LIMIT}`));
  fireEvent.changeText(field, '99');
  save();
  await screen.findByText('Valeur non autorisée pour ce paramètre.');
  expect(screen.getByLabelText(LIMIT)).toHaveProp('value', '99');

  isHeld = true;
  fireEvent.changeText(screen.getByLabelText(LIMIT), '5');
  save();
  await waitFor(() => expect(asked.filter((each) => each.startsWith('PATCH'))).toHaveLength(2));
  await screen.findByText('Chargement…');
  fireEvent.changeText(screen.getByLabelText(LIMIT), '6');
  release();
  await screen.findByText('Paramètre enregistré.');
  expect(screen.getByLabelText(LIMIT)).toHaveProp('value', '6');

  const ask = jest.spyOn(Alert, 'alert').mockReturnValue();
  act(() => navigation.goBack());
  expect(ask).toHaveBeenCalledTimes(1);
});

test('a saved value stays when the list cannot be loaded again', async () => {
  let isBusy = false;
  interrupt((request) =>
    isBusy && request === 'GET /api/admin/settings' ? new Response('', { status: 500 }) : undefined,
  );
  await open();
  fireEvent.changeText(await screen.findByLabelText(LIMIT), '5');
  isBusy = true;
  fireEvent.press(screen.getByLabelText(`Enregistrer ${LIMIT}`));
  await screen.findByText('Paramètre enregistré.');
  expect(screen.getByLabelText(LIMIT)).toHaveProp('value', '5');
  expect(screen.queryByLabelText(`Enregistrer ${LIMIT}`)).toBeNull();
  expect(screen.getByLabelText('Confirmation des réservations (heures)')).toHaveProp('value', '48');
  expect(bodiesOf('PATCH')).toEqual([{ value: '5' }]);
});

test('a setting that the service does not know yet is created', async () => {
  await open();
  await screen.findByLabelText(LIMIT);
  expect(screen.queryByText('Créer le paramètre')).toBeNull();
  fireEvent.changeText(screen.getByLabelText('transfer_delay_national'), '15');
  fireEvent.press(screen.getByLabelText('Créer le paramètre transfer_delay_national'));
  await screen.findByText('Paramètre créé.');
  expect(screen.getByLabelText('Transfert national (jours)')).toHaveProp('value', '15');
});

test('an administrator is led away', async () => {
  const navigation = await open('034 00 000 05');
  await waitFor(() =>
    expect(navigation.isReady() && navigation.getCurrentRoute()?.name).toBe('MainTabs'),
  );
});
