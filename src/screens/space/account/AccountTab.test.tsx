import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { auth } from '../../../api/auth';
import { enqueue, readQueue } from '../../../api/client/offlineStore';
import { devices } from '../../../api/devices';
import { TeziAlertProvider } from '../../../components/feedback/TeziAlertProvider';
import { bodiesOf } from '../../../testing/bodiesOf';
import { connect } from '../../../testing/connect';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { ThemeProvider } from '../../../theme/ThemeProvider';
import { AccountTab } from './AccountTab';
import { useAccountActions } from './useAccountActions';

function Settings() {
  const account = useAccountActions();
  return (
    <>
      <AccountTab account={account} onOpenPreview={() => undefined} refOf={() => null} />
      {account.dialogs}
    </>
  );
}
const SettingsPage = () => (
  <ThemeProvider>
    <TeziAlertProvider>
      <Settings />
    </TeziAlertProvider>
  </ThemeProvider>
);
const open = (phone?: string) => openScreen('Profile', SettingsPage, { phone });

/** The newest button of that name: a dialog's comes after the page's. */
const press = async (name: string | RegExp) =>
  fireEvent.press((await screen.findAllByRole('button', { name })).at(-1)!);
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);

afterEach(() => jest.restoreAllMocks());

test('the settings lead to their pages; theme and language are chosen here', async () => {
  const navigation = await open();
  await screen.findByText('2 appareils');
  for (const [row, page] of [
    ['Notifications & Vie privée', 'Privacy'],
    ['Sessions appareils', 'Sessions'],
    ['Aide & FAQ', 'HelpCenter'],
  ] as const) {
    await press(row);
    expect(navigation.getCurrentRoute()?.name).toBe(page);
    act(() => navigation.goBack());
  }
  await press('Thème Marine');
  await screen.findByText('Actuellement : Bleu Marine');
  await press('Choisir la langue EN');
  await waitFor(() =>
    expect(screen.getByRole('button', { name: 'Choisir la langue EN' })).toBeSelected(),
  );
  await press('Choisir la langue FR');
});

test('an account is put to rest with its password, and the reason goes along', async () => {
  interrupt();
  await open('034 00 000 76');
  await press(/^Désactiver temporairement mon compte/);
  await press('Désactiver');
  await screen.findByText(/^Vos données seront conservées/);
  const confirm = () => screen.getAllByRole('button', { name: 'Désactiver mon compte' }).at(-1)!;
  expect(confirm()).toBeDisabled();
  type('Raison optionnelle de la désactivation', ' Un an à Toliara ');
  type('Mot de passe pour confirmer la désactivation', 'faux');
  fireEvent.press(confirm());
  await screen.findByText('Mot de passe incorrect.', { includeHiddenElements: true });
  type('Mot de passe pour confirmer la désactivation', 'demo-1234');
  fireEvent.press(confirm());
  await waitFor(() => expect(screen.queryByText('Zone de danger')).toBeNull());
  expect(bodiesOf('POST')).toContainEqual({ password: 'demo-1234', reason: 'Un an à Toliara' });
  expect((await auth.login('034 00 000 76', 'demo-1234')).data?.user.status).toBe('disabled');
});

const removeAccount = async () => {
  await press(/^Supprimer définitivement mon compte —/);
  await press('Supprimer définitivement');
  await screen.findByText('Confirmation finale');
  type('Mot de passe pour confirmer la suppression', 'demo-1234');
  const confirm = () => screen.getByRole('button', { name: 'Supprimer définitivement mon compte' });
  expect(confirm()).toBeDisabled();
  type('Tapez SUPPRIMER en majuscules pour confirmer', ' supprimer ');
  fireEvent.press(confirm());
};

test('a member who still has books keeps the account, and reads why', async () => {
  await open();
  await removeAccount();
  await screen.findByText(/^Rendez d'abord vos livres empruntés/, { includeHiddenElements: true });
  screen.getByText('Confirmation finale');
  act(() => connect(false));
  expect(
    screen.getByRole('button', { name: 'Suppression indisponible hors connexion' }),
  ).toBeDisabled();
  act(() => connect(true));
});

test('an account is gone once the service says so, and what waited to be sent with it', async () => {
  let isCut = true;
  interrupt((request) =>
    isCut && request === 'DELETE /api/users/me' ? Promise.reject(new TypeError('cut')) : undefined,
  );
  await open('034 00 000 76');
  await act(async () => void (await enqueue('/api/messages/soa', { method: 'POST' })));
  await removeAccount();
  await screen.findByText(
    /^Pas de connexion réseau/,
    { includeHiddenElements: true },
    { timeout: 5000 },
  );
  isCut = false;
  await press('Supprimer définitivement mon compte');
  await waitFor(() => expect(screen.queryByText('Zone de danger')).toBeNull());
  expect(await readQueue()).toEqual([]);
  expect((await auth.login('034 00 000 76', 'demo-1234')).success).toBe(false);
});

test('an account is gone, too, when the answer was lost and the session has ended with it', async () => {
  let isCut = true;
  interrupt((request, answer) => {
    if (!isCut || request !== 'DELETE /api/users/me') return undefined;
    isCut = false;
    return loseAnswer(answer);
  });
  await open('034 00 000 76');
  await act(async () => void (await enqueue('/api/messages/soa', { method: 'POST' })));
  await removeAccount();
  await waitFor(() => expect(screen.queryByText('Zone de danger')).toBeNull(), { timeout: 15_000 });
  expect(screen.queryByText(/session a expiré/)).toBeNull();
  expect(await readQueue()).toEqual([]);
});

test('who signs out with messages that wait for a connection is told of them', async () => {
  await open();
  await press(/^Se déconnecter/);
  await screen.findByText('Voulez-vous vraiment vous déconnecter ?');
  await press('Annuler');
  await act(async () => void (await enqueue('/api/messages/soa', { method: 'POST' })));
  await press(/^Se déconnecter/);
  await screen.findByText(/garde encore 1 envoi en attente/);
  await press('Se déconnecter');
  await waitFor(() => expect(screen.queryByText('Zone de danger')).toBeNull());
});

const codeFromSms = async () => {
  const sms = await fetch('http://localhost/demo/sms?phone=0340000001');
  return ((await sms.json()) as { code: string }).code;
};

const PASSWORDS = [
  'Mot de passe actuel',
  'Nouveau mot de passe',
  'Confirmation du nouveau mot de passe',
];
const REQUEST = 'POST /api/auth/change-password/request-otp';

test('a new password closes its sheet, and says what became of the other phones', async () => {
  let answerNow = () => {};
  const asked = interrupt((request, answer) =>
    request === REQUEST
      ? new Promise((resolve) => (answerNow = () => resolve(answer())))
      : undefined,
  );
  await open();
  await press('Changer mon mot de passe');
  type('Mot de passe actuel', 'demo-1234');
  type('Nouveau mot de passe', 'nouveau-77');
  type('Confirmation du nouveau mot de passe', 'nouveau-77');
  await press('Recevoir le code de confirmation par SMS');
  expect(await screen.findByRole('button', { name: 'Envoi du code en cours' })).toBeDisabled();
  for (const label of PASSWORDS) expect(screen.getByLabelText(label)).toHaveProp('editable', false);
  await waitFor(() => expect(asked).toContain(REQUEST));
  answerNow();
  const field = await screen.findByLabelText('Code de confirmation reçu par SMS');
  fireEvent.changeText(field, await codeFromSms());
  await press('Confirmer avec le code reçu');
  await screen.findByText(/vous avez été déconnecté\(e\) des autres appareils\.$/);
  await waitFor(() => expect(screen.queryByText('Confirmation par SMS')).toBeNull());
  await press('Changer mon mot de passe');
  for (const label of PASSWORDS) expect(screen.getByLabelText(label)).toHaveProp('value', '');
});

test('a new password needs the old one, care and a code', async () => {
  await open();
  await screen.findByText('2 appareils');
  await press('Changer mon mot de passe');
  const mistakes: [current: string, next: string, repeated: string, message: RegExp][] = [
    // Only the last three toasts stay on the page: the same text may come again after three others.
    ['demo-1234', 'huit-lettres', 'huit-lettres', /^Le nouveau mot de passe doit faire/],
    ['  ', 'court', 'court', /^Saisissez votre mot de passe actuel/],
    ['demo-1234', 'nouveau-77', 'nouveau-77 ', /^La confirmation ne correspond pas/],
    ['demo-1234', 'demo-1234', 'demo-1234', /différent de l'actuel/],
    ['demo-1234', 'sept-77', 'sept-77', /^Le nouveau mot de passe doit faire/],
    ['faux', 'nouveau-77', 'nouveau-77', /^Mot de passe actuel incorrect/],
  ];
  for (const [current, next, repeated, message] of mistakes) {
    type('Mot de passe actuel', current);
    type('Nouveau mot de passe', next);
    type('Confirmation du nouveau mot de passe', repeated);
    await press('Recevoir le code de confirmation par SMS');
    await screen.findByText(message);
  }
  type('Mot de passe actuel', 'demo-1234');
  await press('Recevoir le code de confirmation par SMS');

  await screen.findByText('Confirmation par SMS');
  await press('Retour au formulaire');
  expect(screen.getByLabelText('Nouveau mot de passe').props.value).toBe('nouveau-77');
  await press('Recevoir le code de confirmation par SMS');

  const codeField = await screen.findByLabelText('Code de confirmation reçu par SMS');
  fireEvent.changeText(codeField, '123');
  await press('Confirmer avec le code reçu');
  await screen.findByText('Saisissez le code reçu par SMS.');
  await press('Renvoyer le code par SMS');
  await waitFor(() => expect(codeField.props.value).toBe(''));
  const code = await codeFromSms();
  fireEvent.changeText(codeField, code === '111111' ? '222222' : '111111');
  await press('Confirmer avec le code reçu');
  await screen.findByText('Code incorrect ou expiré.');
  // The service takes this one, but the phone does not hear of it.
  let isCut = true;
  interrupt((request, answer) => {
    if (!isCut || !request.endsWith('/confirm')) return undefined;
    isCut = false;
    return loseAnswer(answer);
  });
  fireEvent.changeText(codeField, `Code ${code.slice(0, 3)} ${code.slice(3)}7`);
  await press('Confirmer avec le code reçu');
  await screen.findByText(/Vérifiez si c'est déjà fait\.$/, {}, { timeout: 5000 });
  await screen.findByText('1 appareil');
  expect((await devices.list()).data).toMatchObject([{ is_current: true }]);
  expect((await auth.login('034 00 000 01', 'nouveau-77')).success).toBe(true);
});

test('five quick taps on the version open the update diagnostics, a long press the settings', async () => {
  const navigation = await open();
  const version = await screen.findByRole('button', { name: "Version de l'application" });
  const now = jest.spyOn(Date, 'now');
  const tapAt = (...times: number[]) =>
    times.forEach((time) => {
      now.mockReturnValue(time);
      act(() => void fireEvent.press(version));
    });
  tapAt(10_000, 11_400, 12_800, 14_200, 15_700);
  expect(navigation.getCurrentRoute()?.name).toBe('Profile');
  tapAt(17_100, 18_500, 19_900, 21_300);
  expect(navigation.getCurrentRoute()?.name).toBe('OtaDiagnostics');
  act(() => navigation.goBack());
  fireEvent(version, 'longPress');
  expect(navigation.getCurrentRoute()?.name).toBe('DevSettings');
});
