import AsyncStorage from '@react-native-async-storage/async-storage';
import { onlineManager } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Alert } from 'react-native';

import { auth } from '../../../api/auth';
import { App } from '../../../app/App';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt, loseAnswer } from '../../../testing/interrupt';

const readSms = async () => {
  const answer = await fetch('http://localhost/demo/sms?phone=0340000001');
  return ((await answer.json()) as { code: string }).code;
};
const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);
const cells = () =>
  [1, 2, 3, 4, 5, 6].map((i) => screen.getByLabelText(`Chiffre ${i}`).props.value).join('');
/** As the phone does with the code of an SMS. */
const autofill = (text: string) => {
  const [whole] = screen.UNSAFE_getAllByProps({ autoComplete: 'one-time-code' });
  fireEvent.changeText(whole!, text);
};

beforeEach(async () => {
  await AsyncStorage.setItem('tezi_onboarded', '1');
  render(<App />);
  fireEvent.press(await screen.findByRole('link', { name: /^Mot de passe oublié/ }));
  await screen.findByText('Saisissez votre identifiant');
});
afterEach(() => jest.restoreAllMocks());

test.each([
  ['   ', 'Veuillez saisir votre téléphone ou email'],
  ['miora@exemple.mg ', 'Aucun compte ne correspond à cet identifiant.'],
  ['miora@exemple', 'Format invalide. Ex: 034 12 345 67 ou nom@exemple.mg'],
  ['034 00', 'Format invalide. Ex: 034 12 345 67 ou nom@exemple.mg'],
  ['034 00 000 01 00 00 00', 'Format invalide. Ex: 034 12 345 67 ou nom@exemple.mg'],
  ['+261 (34) 99-999-99', 'Aucun compte ne correspond à cet identifiant.'],
  ['personne@exemple.mg', 'Aucun compte ne correspond à cet identifiant.'],
])('an identifier that leads nowhere: %j', async (identifier, message) => {
  type('Téléphone ou email', identifier);
  await press('Envoyer le code');
  await screen.findByText(message);
});

test('from the forgotten password to a new one, also when an answer gets lost', async () => {
  type('Téléphone ou email', '034 00 000 01');
  await press('Envoyer le code');
  await screen.findByText('Un code à 6 chiffres a été envoyé au 034 00 000 01.');

  type('Chiffre 5', '123');
  expect(cells()).toBe('12');
  await press('Vérifier');
  await screen.findByText('Code incomplet (6 chiffres requis)');
  const right = await readSms();
  autofill(right === '000000' ? '111111' : '000000');
  await screen.findByText('Code incorrect ou expiré.');

  await press('Renvoyer le code');
  await screen.findByText('Code renvoyé');
  autofill(await readSms());
  await screen.findByText(/^Choisissez un mot de passe/);

  const strengths = {
    bonjours: 'Faible',
    Bonjours: 'Moyen',
    'Bon1?oko': 'Fort',
    'Bon1?okBon1?': 'Fort',
    'Bon1?ok': 'Moyen',
  };
  for (const [password, strength] of Object.entries(strengths)) {
    type('Nouveau mot de passe', password);
    screen.getByText(strength);
  }
  await press('Réinitialiser le mot de passe');
  await screen.findByText('Mot de passe : 8 caractères minimum');
  type('Nouveau mot de passe', 'bonjours');
  // The service has set the password when the connection drops, and takes the code only once.
  let isCut = true;
  interrupt((request, answer) => {
    if (!isCut || !request.endsWith('/reset-password')) return undefined;
    isCut = false;
    return loseAnswer(answer);
  });
  await press('Réinitialiser le mot de passe');
  await screen.findByText(/Vérifiez si c'est déjà fait\.$/, {}, { timeout: 5000 });
  expect((await auth.login('034 00 000 01', 'bonjours')).success).toBe(true);
});

test('without a token from the service, it starts over', async () => {
  jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async () => new Response(JSON.stringify({ success: true })));
  type('Téléphone ou email', 'miora@exemple.mg');
  await press('Envoyer le code');
  await screen.findByText('Un code à 6 chiffres a été envoyé à miora@exemple.mg.');
  autofill('482913');
  await screen.findByText(/^Choisissez un mot de passe/);
  const email = 'miora@exemple.mg';
  expect(bodiesOf('POST')).toEqual([{ email }, { email, code: '482913' }]);
  type('Nouveau mot de passe', 'bonjours');
  await press('Réinitialiser le mot de passe');
  await screen.findByText('Session expirée, veuillez recommencer');
  expect(screen.getByLabelText('Téléphone ou email').props.value).toBe('miora@exemple.mg');
  await press('Retour');
  await screen.findByText('Connexion');
});

test('a code that was replaced while it was accepted gives way to the new one', async () => {
  const asked = jest.spyOn(Alert, 'alert').mockReturnValue();
  type('Téléphone ou email', '034 00 000 01');
  await press('Envoyer le code');
  await screen.findByText('Un code à 6 chiffres a été envoyé au 034 00 000 01.');
  let sendLate = () => {};
  const held = new Promise<void>((resolve) => (sendLate = resolve));
  interrupt((request, answer) =>
    request.endsWith('/forgot-password') ? held.then(answer) : undefined,
  );
  await act(async () => onlineManager.setOnline(false));
  const closed = { name: 'Renvoyer le code (indisponible hors connexion)' };
  expect(screen.getByRole('button', closed)).toBeDisabled();
  await act(async () => onlineManager.setOnline(true));
  await press('Renvoyer le code');
  await screen.findByText('Envoi…');
  expect(screen.getByRole('button', { name: 'Renvoyer le code' })).toBeDisabled();
  autofill(await readSms());
  await screen.findByText(/^Choisissez un mot de passe/);
  await act(async () => sendLate());
  await screen.findByText('Code renvoyé');
  type('Nouveau mot de passe', 'bonjours');
  await press('Réinitialiser le mot de passe');
  await screen.findByText('Code incorrect ou expiré.');
  expect(asked).not.toHaveBeenCalled();
  autofill(await readSms());
  await screen.findByText(/^Choisissez un mot de passe/);
  await press('Réinitialiser le mot de passe');
  await waitFor(() => expect(asked.mock.lastCall?.[0]).toBe('Mot de passe réinitialisé'));
  act(() => void asked.mock.lastCall?.[2]?.[0]?.onPress?.());
  await screen.findByText('Connexion');
});
