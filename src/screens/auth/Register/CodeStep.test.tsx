import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { auth } from '../../../api/auth';
import { App } from '../../../app/App';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { watchReturns } from '../../../testing/watchReturns';
import { readPendingCode, savePendingCode } from './pendingCode';

let mockCopied = '';
jest.mock('expo-clipboard', () => ({ getStringAsync: async () => mockCopied }));

const KEY = 'tezi_pending_otp';
const phone = '033 12 345 67';
const readSms = async () => {
  const answer = await fetch('http://localhost/demo/sms?phone=0331234567');
  return ((await answer.json()) as { code: string }).code;
};
const pass = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));
const press = (name: string | RegExp) =>
  act(async () => fireEvent.press(screen.getByRole('button', { name })));

async function register() {
  const form = { name: 'Onja', email: '', password: 'bonne-lecture', phone, city: '' };
  const { data } = await auth.register(form);
  return { userId: data?.userId, phone, registeredAt: Date.now() };
}

/** Opens the registration again while its code is awaited. */
async function reopen() {
  const record = await register();
  await AsyncStorage.multiSet([
    [KEY, JSON.stringify(record)],
    ['tezi_onboarded', '1'],
  ]);
  render(<App />);
  fireEvent.press(await screen.findByRole('link', { name: /Rejoindre/ }));
  await pass(0.5);
}

beforeEach(() => {
  mockCopied = '';
  jest.useFakeTimers();
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test.each([
  [900_000, true],
  [900_001, false],
])('a registration %i ms old is taken up again: %s', async (age, isFresh) => {
  const record = { userId: 7, phone, registeredAt: Date.now() - age };
  await AsyncStorage.setItem(KEY, JSON.stringify(record));
  expect(await readPendingCode()).toEqual(isFresh ? record : null);
  expect((await AsyncStorage.getItem(KEY)) !== null).toBe(isFresh);
});

test('a day after the registration the sign-in page still leads to the code, with a new one', async () => {
  const record = await register();
  const former = await readSms();
  await AsyncStorage.multiSet([
    ['tezi_pending_registration', JSON.stringify(record)],
    [KEY, JSON.stringify(record)],
    ['tezi_onboarded', '1'],
  ]);
  jest.setSystemTime(Date.now() + 24 * 3600_000);
  render(<App />);
  await screen.findByText(/^Votre inscription du .* il reste à confirmer votre numéro/);
  expect(screen.queryByRole('button', { name: /Relancer/ })).toBeNull();
  await press('Confirmer mon numéro');
  await screen.findByText(phone);
  await screen.findByText('SMS renvoyé !');
  const code = await readSms();
  expect(code).not.toBe(former);

  fireEvent.changeText(screen.getByLabelText(/^Chiffre 1 du code/), code);
  await press('Confirmer le code de vérification');
  await screen.findByText('Inscription reçue !');
  screen.getByText('Relance disponible dans 24h');
  await press('Se connecter');
  await screen.findByText(/est en cours de validation/);
  screen.getByText('Bouton de relance disponible dans 24h.');
});

test('a copied message is checked once, digits alone wait for the member', async () => {
  const comeBack = watchReturns();
  const check = jest.spyOn(auth, 'verifyPhone');
  mockCopied = 'Tezi Varandel : votre code est faux, 12 34';
  await reopen();
  const right = await readSms();
  await pass(1);
  expect(check).not.toHaveBeenCalled();

  mockCopied = `Tezi Varandel : ${right === '000000' ? '111111' : '000000'}`;
  // An iPhone asks whether the app may read the clipboard. Answering that is no return to the app.
  await act(async () => comeBack('inactive'));
  expect(check).not.toHaveBeenCalled();
  await act(async () => comeBack());
  await pass(0.5);
  screen.getByText('Code incorrect ou expiré');
  screen.getByLabelText('Code de vérification — 6 chiffres saisis sur 6');
  await act(async () => comeBack());
  expect(check).toHaveBeenCalledTimes(1);

  mockCopied = ` ${right} `;
  await act(async () => comeBack());
  await pass(0.5);
  screen.getByText('Code détecté — vérifiez-le puis confirmez.');
  expect(check).toHaveBeenCalledTimes(1);
  await press('Confirmer le code de vérification');
  await pass(0.5);
  screen.getByText('Inscription reçue !');
  expect(await AsyncStorage.getItem(KEY)).toBeNull();
});

test('another message can be asked for a minute after the last, at once after a refusal', async () => {
  await reopen();
  await pass(58);
  const waiting = { name: /^Renvoyer le code par SMS — disponible dans \d+ secondes$/ };
  expect(screen.getByRole('button', waiting)).toBeDisabled();
  await pass(3);

  jest.spyOn(globalThis, 'fetch').mockResolvedValueOnce(Response.json({ success: false }));
  await press('Renvoyer le code par SMS');
  await pass(0.5);
  screen.getByText('Erreur lors du renvoi. Réessayez.');

  const former = await readSms();
  await press('Renvoyer le code par SMS');
  await pass(0.5);
  screen.getByText('SMS renvoyé !');
  screen.getByText('Renvoyer dans 60s');
  expect(await readSms()).not.toBe(former);
});

test('the page says so when the next code cannot come by SMS either', async () => {
  await reopen();
  await pass(61);
  interrupt((request) =>
    request.endsWith('/resend-verification')
      ? Response.json({ success: true, data: { smsSent: false } })
      : undefined,
  );
  await press('Renvoyer le code par SMS');
  await pass(0.5);
  screen.getByText(/^Code renvoyé par le canal de secours/);
  screen.getByText(/^Aucun SMS n'a pu être envoyé/);
  expect(await readPendingCode()).toMatchObject({ isSms: false });
});

test('a wrong code is called wrong, also when its first answer was lost', async () => {
  await reopen();
  const isRight = (await readSms()) === '000000';
  let isLost = true;
  interrupt((request, answer) => {
    if (!isLost || !request.endsWith('/verify-phone')) return undefined;
    isLost = false;
    return loseAnswer(answer);
  });
  fireEvent.changeText(screen.getByLabelText(/^Chiffre 1 du code/), isRight ? '111111' : '000000');
  await press('Confirmer le code de vérification');
  await pass(2);
  screen.getByText('Code incorrect ou expiré');
});

test('a wrong code stays wrong, whatever the registration waits for', async () => {
  await reopen();
  interrupt((request) => {
    if (request.includes('check-pending'))
      return Response.json({ success: true, data: { status: 'pending_admin' } });
    return request.startsWith('POST') ? Response.json({ success: false }) : undefined;
  });
  fireEvent.changeText(screen.getByLabelText(/^Chiffre 1 du code/), '123456');
  await press('Confirmer le code de vérification');
  await pass(0.5);
  screen.getByText('Code incorrect ou expiré');
});

test.each([
  ['Renvoyer le code par SMS', 'SMS renvoyé !', "Continuer l'inscription"],
  [
    'Confirmer le code de vérification',
    'Code incorrect ou expiré',
    "Continuer l'inscription — chargement",
  ],
])(
  '%s: a late answer does not take the place of a newer registration',
  async (button, told, goOn) => {
    await reopen();
    await pass(61);
    let answerLate = () => {};
    const held = new Promise<void>((resolve) => (answerLate = resolve));
    interrupt((request, answer) =>
      /resend-verification|verify-phone/.test(request) ? held.then(answer) : undefined,
    );
    fireEvent.changeText(screen.getByLabelText(/^Chiffre 1 du code/), '123456');
    await press(button);
    await savePendingCode(99, '033 99 999 99', true);
    // Registering again would cancel the registration whose code is being checked.
    await press('Retour — modifier le numéro de téléphone');
    screen.getByRole('button', { name: goOn });
    answerLate();
    await pass(0.5);
    screen.getByText(told);
    expect(await readPendingCode()).toMatchObject({ userId: 99 });
  },
);

test.each([1, 9])('a right code leads on when its first answers are lost: %i', async (lost) => {
  await reopen();
  mockCopied = `Tezi Varandel ${await readSms()}`;
  let left = lost;
  interrupt((request, answer) => {
    if (left === 0 || !/verify-phone|check-pending/.test(request)) return undefined;
    left -= 1;
    return loseAnswer(answer);
  });
  const comeBack = watchReturns();
  await act(async () => comeBack());
  await pass(3);
  if (lost > 1) {
    screen.getByText(/^Pas de connexion réseau/);
    left = 0;
    await press('Confirmer le code de vérification');
    await pass(0.5);
  }
  screen.getByText('Inscription reçue !');
});
