import AsyncStorage from '@react-native-async-storage/async-storage';
import { onlineManager } from '@tanstack/react-query';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Modal } from 'react-native';

import { auth } from '../../api/auth';
import { bodiesOf } from '../../testing/bodiesOf';
import { interrupt } from '../../testing/interrupt';
import { openScreen } from '../../testing/openScreen';
import { Greetings } from './Greetings';

/** Has no pinned position, and an email address still to be checked. */
const NEWCOMER = '034 00 000 75';
const titles = ['Bienvenue Ony !', 'Vérifiez votre adresse email', 'Épinglez votre position'];
const shown = () => titles.filter((name) => screen.queryByRole('header', { name }));
const waitForTitle = (title: string) => waitFor(() => expect(shown()).toEqual([title]));
/** The toast lies outside the open dialog, so the test library counts it as hidden. */
const waitForToast = (text: string | RegExp) =>
  screen.findByText(text, { includeHiddenElements: true });

afterEach(() => jest.restoreAllMocks());

test('on a new phone the member is greeted, then asked for the address', async () => {
  await openScreen('Home', Greetings, { phone: NEWCOMER });
  await waitForTitle('Bienvenue Ony !');
  fireEvent.press(screen.getByRole('button', { name: 'Fermer le guide de démarrage' }));
  await waitForTitle('Vérifiez votre adresse email');
});

test('who gave neither address nor town has none to check, and gets the town of the position', async () => {
  // React Navigation warns of functions in route parameters: `onPick` is one.
  jest.spyOn(console, 'warn').mockImplementation();
  await AsyncStorage.setItem('tezi_first_login_done', '1');
  interrupt((request, answer) =>
    /auth\/(login|me)/.test(request)
      ? answer().then(
          async (own) =>
            new Response((await own.text()).replace(/"(email|city)":"[^"]*"/g, '"$1":null')),
        )
      : undefined,
  );
  const navigation = await openScreen('Home', Greetings, { phone: NEWCOMER });
  await waitForTitle('Épinglez votre position');
  fireEvent.press(screen.getByRole('button', { name: /^Épingler ma position/ }));
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('LocationPicker'));
  const { onPick } = navigation.getCurrentRoute()!.params as {
    onPick: (latitude: number, longitude: number) => void;
  };
  act(() => onPick(-18.9139, 47.5201));
  await waitForToast(/^Position enregistrée — ./);
  expect(bodiesOf('PATCH')).toEqual([
    { latitude: -18.9139, longitude: 47.5201, city: 'Isoraka - Antananarivo' },
  ]);
});

test('the address is asked for until the service accepts one; then comes the position', async () => {
  await AsyncStorage.setItem('tezi_first_login_done', '1');
  await openScreen('Home', Greetings, { phone: NEWCOMER });
  await waitForTitle('Vérifiez votre adresse email');
  const field = screen.getByLabelText('Votre email actuel');
  expect(field.props.value).toBe('membre75@tezi-varandel.example');
  const verify = async (email: string) => {
    fireEvent.changeText(field, email);
    fireEvent.press(await screen.findByRole('button', { name: /^Valider mon email/ }));
  };

  await verify(' membre1@tezi-varandel.example ');
  await waitForToast('Cet email est déjà utilisé par un autre membre.');
  await verify('');
  await waitForToast('Adresse email invalide.');
  fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');
  expect(shown()).toEqual(['Vérifiez votre adresse email']);

  await verify(' ony@exemple.mg ');
  await waitForTitle('Épinglez votre position');
  expect((await auth.me()).data).toMatchObject({
    email: 'ony@exemple.mg',
    email_verified_at: expect.any(String),
  });
});

test('a refused address stays in view; nobody is held back while the service cannot check any', async () => {
  await AsyncStorage.setItem('tezi_first_login_done', '1');
  let status = 429;
  interrupt((request) =>
    request.endsWith('/verify-email')
      ? Response.json({ success: false, message: `Refus ${status}` }, { status })
      : undefined,
  );
  await openScreen('Home', Greetings, { phone: NEWCOMER });
  await waitForTitle('Vérifiez votre adresse email');
  fireEvent.changeText(screen.getByLabelText('Votre email actuel'), 'ony@example.org');
  // Nor does a short gap in the network take it away.
  await act(async () => onlineManager.setOnline(false));
  expect(shown()).toEqual(['Vérifiez votre adresse email']);
  await act(async () => onlineManager.setOnline(true));
  fireEvent.press(screen.getByRole('button', { name: /^Valider mon email/ }));
  await waitForToast('Refus 429');
  await waitForTitle('Vérifiez votre adresse email');
  screen.getByDisplayValue('ony@example.org');
  status = 503;
  fireEvent.press(await screen.findByRole('button', { name: /^Valider mon email/ }));
  await waitForToast('Refus 503');
  await waitForTitle('Épinglez votre position');
});
