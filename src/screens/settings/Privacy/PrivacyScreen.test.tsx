import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Platform, Share } from 'react-native';

import { preferences, type Preferences } from '../../../api/preferences';
import { TeziAlert, type TeziAlertDescription } from '../../../feedback/TeziAlert';
import { bodiesOf } from '../../../testing/bodiesOf';
import { connect } from '../../../testing/connect';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { PrivacyScreen } from './PrivacyScreen';

const open = async () => {
  const navigation = await openScreen('Privacy', PrivacyScreen);
  await screen.findByRole('tab', { name: 'Notifications' });
  return navigation;
};
const showPrivacy = () => fireEvent.press(screen.getByRole('tab', { name: 'Vie privée' }));
const control = (name: string) => screen.getByRole('switch', { name });
const flip = (name: string) => fireEvent.press(control(name));
const stored = async () => (await preferences.get()).data as Preferences;
const cut = () => Promise.reject(new TypeError('Network request failed'));
const dialog = () => jest.spyOn(TeziAlert, 'show').mockReturnValue();
const confirm = async (shown: ReturnType<typeof dialog>) => {
  fireEvent.press(screen.getByRole('button', { name: /^Réinitialiser toutes les préférences/ }));
  const [{ buttons }] = shown.mock.lastCall as unknown as [TeziAlertDescription];
  act(() => void buttons?.[1]?.onPress?.());
};

afterEach(() => jest.restoreAllMocks());

test('changes go out together after a pause, each family with its own keys', async () => {
  const asked = interrupt();
  await open();
  flip('Messages');
  flip('Notifications push');
  flip('Notifications push');
  const start = screen.getByLabelText(/^Début des heures/);
  fireEvent.changeText(start, ' 2');
  fireEvent(start, 'blur');
  expect(start).toHaveProp('value', '02:00');
  fireEvent.changeText(screen.getByLabelText(/^Fin des heures/), '0630');
  [
    'Notifications par email',
    'Notifications par SMS',
    "Demandes d'emprunt",
    "Mises à jour d'emprunts",
    "Rappels d'échéance",
    'Amis',
    'Annonces admin',
  ].forEach(flip);
  showPrivacy();
  expect(screen.getByRole('radio', { name: /^Public/ })).toBeChecked();
  fireEvent.press(screen.getByRole('radio', { name: /^Privé/ }));
  [
    'Adresse email',
    'Numéro de téléphone',
    'Adresse postale',
    'Historique de lectures',
    "Demandes d'amitié",
    'Messages directs',
    'Statut en ligne',
  ].forEach(flip);
  await screen.findByText('Préférences enregistrées');
  expect(bodiesOf('PATCH')).toEqual([
    {
      notif_push_enabled: 1,
      notif_email_enabled: 0,
      notif_sms_enabled: 0,
      notif_quiet_hours_start: '02:00',
      notif_quiet_hours_end: '06:30',
      notif_borrow_requests: 0,
      notif_borrow_updates: 0,
      notif_reminders: 0,
      notif_messages: 0,
      notif_friends: 0,
      notif_admin: 0,
    },
    {
      privacy_profile_visibility: 'private',
      privacy_show_email: 1,
      privacy_show_phone: 1,
      privacy_show_address: 1,
      privacy_show_reading_history: 0,
      privacy_allow_friend_requests: 0,
      privacy_allow_messages: 0,
      privacy_show_online: 0,
    },
  ]);
  expect(screen.getByRole('radio', { name: /^Privé/ })).toBeChecked();
  fireEvent.press(screen.getByRole('tab', { name: 'Notifications' }));
  expect(screen.getByLabelText(/^Début des heures/)).toHaveProp('value', '02:00');
  expect(screen.getByLabelText(/^Fin des heures/)).toHaveProp('value', '06:30');
  // The profile's preview reads the member's own record.
  const saved = asked.findLastIndex((request) => request.startsWith('PATCH'));
  await waitFor(() => expect(asked.slice(saved)).toContain('GET /api/auth/me'));
});

test('of two requests, only what was refused is put back; what waits is still sent', async () => {
  let release = () => {};
  const isReleased = new Promise<void>((resolve) => (release = resolve));
  interrupt((request) =>
    request === 'PATCH /api/preferences/privacy'
      ? isReleased.then(() => Response.json({ success: false, message: 'Pas maintenant.' }))
      : undefined,
  );
  await open();
  flip('Messages');
  showPrivacy();
  flip('Adresse email');
  await waitFor(() => expect(bodiesOf('PATCH')).toHaveLength(2));
  fireEvent.press(screen.getByRole('tab', { name: 'Notifications' }));
  flip('Amis');
  release();
  await screen.findByText('Pas maintenant.');
  expect(control('Messages')).not.toBeChecked();
  expect(control('Amis')).not.toBeChecked();
  showPrivacy();
  expect(control('Adresse email')).not.toBeChecked();
  await screen.findByText('Préférences enregistrées');
  expect(await stored()).toMatchObject({
    notif_messages: false,
    notif_friends: false,
    privacy_show_email: false,
  });
});

test('a change whose answer is lost is sent again, without an error', async () => {
  let isCut = true;
  interrupt((request, answer) => {
    if (!isCut || !request.startsWith('PATCH')) return undefined;
    isCut = false;
    return answer().then(cut);
  });
  await open();
  flip('Messages');
  fireEvent.changeText(screen.getByLabelText(/^Début des heures/), '22');
  fireEvent.changeText(screen.getByLabelText(/^Début des heures/), '');
  await screen.findByText('Préférences enregistrées', {}, { timeout: 5000 });
  expect(control('Messages')).not.toBeChecked();
  expect(bodiesOf('PATCH').at(-1)).toEqual({ notif_messages: 0, notif_quiet_hours_start: null });
});

test('without a connection the stored value shows again, and the member is told', async () => {
  await open();
  interrupt(cut);
  connect(false);
  flip('Messages');
  expect(control('Messages')).not.toBeChecked();
  await screen.findByText('Échec réseau — préférences non enregistrées.');
  expect(control('Messages')).toBeChecked();
  connect(true);
});

test('a page that could not load says why, and loads at the next try', async () => {
  let isCut = true;
  interrupt((request) => (isCut && request === 'GET /api/preferences' ? cut() : undefined));
  await openScreen('Privacy', PrivacyScreen);
  await screen.findByText('Pas de connexion réseau. Vérifiez votre connexion.');
  isCut = false;
  fireEvent.press(screen.getByRole('button', { name: 'Réessayer' }));
  await screen.findByText('Canaux');
});

test('a reset drops what waited; where it fails half-way, what was stored shows', async () => {
  const shown = dialog();
  let isRefused = true;
  interrupt((request) =>
    isRefused && request === 'PATCH /api/preferences/notif'
      ? Response.json({ success: false })
      : undefined,
  );
  await open();
  flip('Messages');
  await confirm(shown);
  await screen.findByText('Échec de la réinitialisation.');
  expect(control('Messages')).toBeChecked();
  showPrivacy();
  expect(screen.getByRole('radio', { name: /^Amis/ })).toBeChecked();
  isRefused = false;
  await confirm(shown);
  await screen.findByText('Préférences réinitialisées');
  expect(bodiesOf('PATCH')).toHaveLength(4);
  expect(bodiesOf('PATCH').at(-2)).toMatchObject({
    notif_messages: 1,
    notif_quiet_hours_end: null,
  });
});

describe('the own data', () => {
  const exportData = async () => {
    const navigation = await open();
    showPrivacy();
    fireEvent.press(screen.getByRole('button', { name: /^Télécharger mes données/ }));
    return navigation;
  };

  test('go to the share sheet, and the account can be left from the profile', async () => {
    jest.replaceProperty(Platform, 'OS', 'android');
    const share = jest.spyOn(Share, 'share').mockResolvedValue({ action: 'dismissedAction' });
    const navigation = await exportData();
    await waitFor(() => expect(share).toHaveBeenCalled());
    const { title, message } = share.mock.lastCall?.[0] as { title: string; message: string };
    expect(title).toBe('Mes données Tezi Varandel');
    expect(message).toMatch(/^\{\n {2}"/);
    expect(JSON.parse(message)).toMatchObject({
      profile: { phone: '034 00 000 01' },
      borrows: expect.arrayContaining([expect.objectContaining({ title: expect.any(String) })]),
    });
    fireEvent.press(screen.getByRole('button', { name: 'Supprimer' }));
    expect(navigation.getCurrentRoute()?.name).toBe('Profile');
  });

  test.each([
    ['a refusal', () => Response.json({ success: false }), 'Export impossible.'],
    ['a failure', cut, "Impossible d'exporter les données."],
  ])('are not there after %s, and the member is told', async (_case, answer, text) => {
    const shown = dialog();
    interrupt((request) => (request.endsWith('/export') ? answer() : undefined));
    await exportData();
    await waitFor(() => expect(shown).toHaveBeenCalledWith('Erreur', text));
  });
});

test('without a record yet, the switches are off, and one that is switched on stays so', async () => {
  interrupt((request) =>
    request === 'GET /api/preferences' ? Response.json({ success: true, data: null }) : undefined,
  );
  await open();
  expect(control('Messages')).not.toBeChecked();
  flip('Messages');
  await screen.findByText('Préférences enregistrées');
  expect(control('Messages')).toBeChecked();
});
