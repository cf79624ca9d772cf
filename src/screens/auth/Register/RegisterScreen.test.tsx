import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { launchImageLibraryAsync } from 'expo-image-picker';
import { Alert } from 'react-native';

import { App } from '../../../app/App';
import { navigationRef } from '../../../app/navigation/navigationRef';
import { buildSettings } from '../../../buildSettings';
import { reads } from '../../../testing/reads';
import { watchReturns } from '../../../testing/watchReturns';

// Jest has no phone to compress pictures. Its forms are those of Node.js, which take a `File`.
jest.mock('../../../platform/device/compressImage', () => ({
  compressImage: async (uri: string) => (uri === 'blob:photo' ? 'blob:shrunk' : uri),
}));
jest.mock('../../../platform/device/filePart', () => ({
  bytesOf: async () => 90_000,
  filePart: async (_: object, name: string) =>
    new File([new Uint8Array([0xff, 0xd8, 0xff])], name, { type: 'image/jpeg' }),
}));

const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
const goOn = () => press(/^Continuer l'inscription/);
const type = (placeholder: string, text: string) =>
  fireEvent.changeText(screen.getByPlaceholderText(placeholder), text);

async function pick(button: RegExp, fileSize?: number, uri = 'blob:1') {
  jest.mocked(launchImageLibraryAsync).mockResolvedValueOnce({
    canceled: false,
    assets: [{ uri, width: 1, height: 1, fileSize }],
  });
  await press(button);
  // It opens only once the one before has gone.
  await waitFor(() => expect(launchImageLibraryAsync).toHaveBeenCalled());
  jest.mocked(launchImageLibraryAsync).mockClear();
}

async function openForm() {
  await AsyncStorage.setItem('tezi_onboarded', '1');
  render(<App />);
  fireEvent.press(await screen.findByRole('link', { name: /Rejoindre/ }));
  await press('Créer un nouveau compte Tezi Varandel');
}

async function fillForm(phone: string) {
  await pick(/^Choisir une photo/, 1048576);
  await screen.findByText('Photo sélectionnée');
  await pick(/^Choisir un certificat/, 3_400_000, 'blob:photo');
  await screen.findByText('Document sélectionné');
  type('ex: Haja Rakotomalala', 'Onja Rabetokotany');
  type('8 caractères minimum', 'bonnelecture');
  type('Répétez le mot de passe', 'bonnelecture');
  type('034 12 345 67', phone);
  await press("Tranche d'âge 25 - 34 ans");
  fireEvent.press(screen.getByRole('checkbox'));
}

/** Requests for which `reply` gives nothing are answered by the local service. */
function interrupt(reply: (path: string, body: unknown) => Response | Error | undefined) {
  const answer = globalThis.fetch;
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (address, init) => {
    const path = String(address).replace('http://localhost', '');
    const other = reply(path, init?.body);
    if (other instanceof Error) throw other;
    return other ?? answer(address, init);
  });
}

afterEach(() => jest.restoreAllMocks());

test('from the login page to an account that waits, and its reminder a day later', async () => {
  const comeBack = watchReturns();
  const uploads: string[] = [];
  const sent: unknown[] = [];
  interrupt((path, body) => {
    if (path.startsWith('/api/auth/register-')) uploads.push(path);
    if (path === '/api/auth/register') sent.push(JSON.parse(String(body)));
    return undefined;
  });
  await openForm();
  await fillForm('034 00 000 01');
  type('Antananarivo', 'Toamasina');
  type(buildSettings.emailExample, 'onja@exemple.mg ');
  await goOn();
  await screen.findByText('Ce numéro de téléphone est déjà utilisé.');
  screen.getByText('Photo enregistrée');
  expect(screen.getByRole('button', { name: 'Certificat déjà téléversé' })).toBeDisabled();

  type('034 12 345 67', '033 12 345 67');
  await goOn();
  await screen.findByText('Code envoyé par SMS.');
  expect(uploads).toEqual(['/api/auth/register-avatar', '/api/auth/register-residence-doc']);
  expect(sent.at(-1)).toMatchObject({
    phone: '033 12 345 67',
    city: 'Toamasina',
    email: 'onja@exemple.mg',
    avatar_url: expect.stringMatching(/^\/uploads\//),
  });

  const sms = await fetch('http://localhost/demo/sms?phone=0331234567');
  const { code } = (await sms.json()) as { code: string };
  fireEvent.changeText(screen.getByLabelText(/^Chiffre 1 du code/), code);
  await press('Confirmer le code de vérification');
  await screen.findByText('Inscription reçue !');
  reads('Numéro vérifié | Validation admin | en cours… | Compte activé');
  expect(screen.getByRole('button', { name: /^Bouton désactivé.*24 heures/ })).toBeDisabled();

  const aDayLater = Date.now() + 24 * 3600_000;
  jest.spyOn(Date, 'now').mockReturnValue(aDayLater);
  act(comeBack);
  await press("Relancer l'administrateur pour valider mon compte");
  await screen.findByText("Relance déjà envoyée — l'admin vous répondra bientôt.");
  await press('Se connecter');
  await screen.findByText(/^Votre inscription du/);
});

test('what is missing is said in its order', async () => {
  const figures = { books_count: 1250, members_count: 85 };
  interrupt((path) =>
    path === '/api/users/stats' ? Response.json({ success: true, data: figures }) : undefined,
  );
  await openForm();
  await press('Retour');
  await screen.findByLabelText('1250 livres disponibles, 85 membres actifs, 0 échanges réalisés');
  reads('1.3k livres | 85 membres | 0 échanges');
  await press('Me connecter à mon compte existant');
  await screen.findByText('Connexion');
  fireEvent.press(screen.getByRole('link', { name: /Rejoindre/ }));
  await press('Créer un nouveau compte Tezi Varandel');
  await goOn();
  await screen.findByText("Une photo de profil est requise pour l'inscription.");
  await pick(/^Choisir une photo/, 1048577);
  await screen.findByText(/^La photo dépasse 1 Mo/);
  expect(screen.queryByText('Photo sélectionnée')).toBeNull();
  await pick(/^Choisir une photo/);
  await screen.findByText('Photo sélectionnée');
  await goOn();
  await screen.findByText(/^Le certificat de résidence ou CIN est obligatoire/);
  expect(screen.queryByText('Nom requis')).toBeNull();
  await pick(/^Choisir un certificat/);
  await screen.findByText('Document sélectionné');
  await goOn();
  await screen.findByText('Nom requis');
  screen.getByText('8 caractères minimum');
  screen.getByText('Numéro de téléphone obligatoire');
  screen.getByText("Veuillez sélectionner votre tranche d'âge");
  fireEvent.press(screen.getByRole('link', { name: 'Ouvrir la Politique de confidentialité' }));
  await screen.findByText('1. Données collectées');
  await press('Fermer la Politique de confidentialité');
  fireEvent.press(screen.getByRole('link', { name: "Ouvrir les Conditions d'utilisation" }));
  await press(/^Fermer les Conditions/);

  await fillForm('033 12 345 67');
  screen.getByText('Faible');
  fireEvent.press(screen.getByRole('checkbox'));
  type('ex: Haja Rakotomalala', ' ');
  await goOn();
  await screen.findByText('Nom requis');
  expect(screen.queryByText("Vous devez accepter les Conditions d'utilisation")).toBeNull();
  type('ex: Haja Rakotomalala', 'Onja');
  expect(screen.queryByText('Nom requis')).toBeNull();
  await goOn();
  await screen.findByText("Vous devez accepter les Conditions d'utilisation");
  await waitFor(() =>
    expect(screen.getByRole('button', { name: "Continuer l'inscription" })).toBeEnabled(),
  );
  const question = jest.spyOn(Alert, 'alert').mockReturnValue();
  act(() => navigationRef.goBack());
  expect(question.mock.lastCall?.[0]).toBe('Quitter sans sauvegarder ?');
});

test('a lost document stops the registration, a lost photo does not', async () => {
  let isDocLost = true;
  const sent: unknown[] = [];
  interrupt((path, body) => {
    if (path === '/api/auth/register-avatar') return new Error('cut');
    if (path === '/api/auth/register-residence-doc' && isDocLost) {
      return new Response('too large', { status: 413 });
    }
    if (path === '/api/auth/register') sent.push(JSON.parse(String(body)));
    return undefined;
  });
  await openForm();
  await fillForm('020 22 123 45');
  await goOn();
  await screen.findByText(/^Impossible de télécharger le certificat\. Fichier trop volumineux/);
  expect(sent).toEqual([]);

  isDocLost = false;
  await goOn();
  await screen.findByText('Information sur la validation');
  expect(sent).toEqual([
    {
      name: 'Onja Rabetokotany',
      email: '',
      password: 'bonnelecture',
      phone: '020 22 123 45',
      city: 'Antananarivo',
      avatar_url: null,
      residence_doc_url: expect.stringMatching(/^\/uploads\//),
      ageRange: '25-34',
    },
  ]);
  screen.getByText('Vos informations');
  await press('OK');
  await screen.findByText(/^Aucun SMS n'a pu être envoyé/);
  // It still says so when the member comes back from writing to the association.
  act(() => navigationRef.goBack());
  fireEvent.press(await screen.findByRole('link', { name: /Rejoindre/ }));
  await screen.findByText(/^Aucun SMS n'a pu être envoyé/);
});

test('the code can still be typed in when the member has left during the registration', async () => {
  interrupt((path) => {
    if (path === '/api/auth/register') navigationRef.goBack();
    return undefined;
  });
  jest.spyOn(Alert, 'alert').mockImplementation((...[, , answers]) => answers?.at(-1)?.onPress?.());
  await openForm();
  await fillForm('033 12 345 67');
  await goOn();
  await screen.findByText(/^Votre inscription du/);
  fireEvent.press(screen.getByRole('link', { name: /Rejoindre/ }));
  await screen.findByText('Vérifiez votre téléphone');
});

test('a code that was sent is asked for, whatever the answer leaves out', async () => {
  interrupt((path) =>
    path === '/api/auth/register'
      ? Response.json({ success: true, data: { userId: 99, smsSent: true } })
      : undefined,
  );
  await openForm();
  await fillForm('033 12 345 67');
  await goOn();
  await screen.findByText('Vérifiez votre téléphone');
  // Back in the form, all is as it was typed.
  await press('Retour — modifier le numéro de téléphone');
  await screen.findByDisplayValue('Onja Rabetokotany');
  screen.getByDisplayValue('033 12 345 67');
});

test.each([
  ['the answer says so', { otpSkipped: true }, false],
  ['the association has switched it off', { smsSent: false }, true],
])('no code is asked for when %s', async (_, result, isEnabled) => {
  interrupt((path) => {
    if (path === '/api/auth/register') {
      return Response.json({ success: true, data: { userId: 99, ...result } });
    }
    return path === '/api/feature-flags'
      ? Response.json({ success: true, data: [{ flagKey: 'skip_otp_verification', isEnabled }] })
      : undefined;
  });
  await openForm();
  await fillForm('033 12 345 67');
  await goOn();
  await screen.findByText('Inscription reçue !');
});
