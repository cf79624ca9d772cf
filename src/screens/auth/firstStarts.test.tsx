/*
 * Follows a newcomer through the first starts of the app: the slides, the greeting after login and
 * the request for a position. Some tests mount the whole App, and unmount and render it again to
 * stand for a second start, so that only what was stored carries over. The others open a single
 * screen with openScreen and look at where it navigates. Slides must be given a width by
 * openSlides before a test scrolls or presses in them.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { ScrollView } from 'react-native';

import { auth } from '../../api/auth';
import { App } from '../../app/App';
import { navigationRef } from '../../app/navigation/navigationRef';
import { interrupt } from '../../testing/interrupt';
import { openScreen } from '../../testing/openScreen';
import { reads } from '../../testing/reads';
import { storeSession } from '../../testing/storeSession';
import { FirstLoginCoach } from './FirstLoginCoach';
import { OnboardingScreen } from './Onboarding/OnboardingScreen';

afterEach(() => jest.restoreAllMocks());

const press = async (name: RegExp) => fireEvent.press(await screen.findByRole('button', { name }));
/**
 * Navigation may settle after the press, so the route is polled until it matches.
 */
const whereTo = (route: string) =>
  waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(route));

/**
 * No real layout takes place under Jest, so the width is sent by hand. With 360 per slide, the
 * offsets expected in the tests are multiples of 360.
 */
async function openSlides() {
  await screen.findByLabelText('Présentation, étape 1 sur 5');
  fireEvent(screen.UNSAFE_getByType(ScrollView), 'layout', {
    nativeEvent: { layout: { width: 360 } },
  });
}

test('the slides open the first start only', async () => {
  const firstStart = render(<App />);
  await openSlides();
  // 720 / 360 = 2, the index of the third slide.
  fireEvent.scroll(screen.UNSAFE_getByType(ScrollView), {
    nativeEvent: { contentOffset: { x: 720 } },
  });
  screen.getByLabelText('Présentation, étape 3 sur 5');
  reads(
    `Rendez et transférez facilement | QR code · Main propre · Colis | Rendez un livre via QR code |
      Transférez des livres en main propre ou par colis | Bouton + pour vos actions rapides`,
  );
  const nexts = screen.getAllByRole('button', { name: 'Suivant' });
  // Five slides have four such buttons, as the last one offers "Commencer".
  expect(nexts).toHaveLength(4);
  const { scrollTo } = screen.UNSAFE_getAllByType(ScrollView)[0]!.instance as ScrollView;
  // The third slide's button leads to index 3: 3 × 360 = 1080. The tab of step 2 leads to index 1,
  // hence 360 below.
  fireEvent.press(nexts[2]!);
  expect(scrollTo).toHaveBeenLastCalledWith({ x: 1080, animated: true });
  fireEvent.press(screen.getByRole('tab', { name: "Aller à l'étape 2" }));
  expect(scrollTo).toHaveBeenLastCalledWith({ x: 360, animated: true });
  await press(/^Commencer/);
  await screen.findByText('Connexion');
  // Login must replace the slides, not lie on top of them, or going back would reopen them.
  expect(navigationRef.canGoBack()).toBe(false);
  firstStart.unmount();

  render(<App />);
  await screen.findByText('Connexion');
});

test('a member is greeted at the first start, and asked for a position at the next', async () => {
  // React Navigation warns of functions in route parameters: `onPick` is one.
  jest.spyOn(console, 'warn').mockImplementation();
  // The session comes from a real call to auth.login, and is stored before App is mounted so that
  // it starts with the member logged in.
  const { data } = await auth.login('034 00 000 11', 'demo-1234');
  await storeSession(data);
  const firstStart = render(<App />);
  await screen.findByText('Bienvenue Soa !');
  await press(/^Fermer le guide/);
  await waitFor(() => expect(screen.queryByText('Bienvenue Soa !')).toBeNull());
  // The request for a position must not follow the greeting within the same start.
  expect(screen.queryByText('Épinglez votre position')).toBeNull();
  firstStart.unmount();

  render(<App />);
  await screen.findByText('Épinglez votre position');
  await press(/^Épingler ma position/);
  await whereTo('LocationPicker');
  // The callback is taken from the route's parameters so that the test can pick a position without
  // a map.
  const { onPick } = navigationRef.getCurrentRoute()?.params as {
    onPick: (latitude: number, longitude: number) => void;
  };
  // The second pick, at 0, 0, must not replace the first: the saved user is checked below for the
  // first position.
  act(() => {
    onPick(-18.9139, 47.5201);
    onPick(0, 0);
    navigationRef.goBack();
  });
  await screen.findByText(/^Position enregistrée — ./);
  const { data: saved } = await auth.me();
  expect(saved).toMatchObject({ latitude: -18.9139, longitude: 47.5201, city: 'Antananarivo' });
  expect(screen.queryByText('Épinglez votre position')).toBeNull();

  // Only PATCH requests are refused. For the others the function returns undefined and so gives no
  // answer of its own.
  interrupt((request) =>
    request.startsWith('PATCH')
      ? Response.json({ success: false, message: 'Position refusée.' })
      : undefined,
  );
  // The callback is kept from the earlier route, so it is called after the picker has closed. The
  // server's own message must still reach the member.
  act(() => onPick(-18.9, 47.5));
  await screen.findByText('Position refusée.');
});

test('the slides can be skipped', async () => {
  const navigation = await openScreen('Onboarding', OnboardingScreen);
  await openSlides();
  // Several slides may carry this button, so the first one found is pressed.
  fireEvent.press(screen.getAllByRole('button', { name: 'Passer' })[0]!);
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Login'));
});

test.each([
  [/^Explorer le catalogue/, 'Catalogue'],
  [/^Voir les actions rapides/, 'Home'],
  [/^Compléter mon profil/, 'Profile'],
])('the guide goes on to what was chosen: %s', async (choice, route) => {
  const navigation = await openScreen('Home', FirstLoginCoach);
  await press(choice);
  // The guide has to close as well as navigate, which matters most for Home, where the route alone
  // would prove nothing: the test starts there.
  await waitFor(() => expect(screen.queryByText('Pour commencer :')).toBeNull());
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe(route));
});
