import { onlineManager } from '@tanstack/react-query';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { lazyScreen } from '../../app/navigation/lazyScreen';
import { openScreen } from '../../testing/openScreen';
import { Sections } from './Sections';

let isBroken: boolean;
function Broken() {
  if (isBroken) throw new Error('participants is null');
  return <Text>Whole again</Text>;
}

beforeEach(() => {
  isBroken = true;
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
});
afterEach(() => jest.restoreAllMocks());

test('a page that cannot be drawn costs itself, not the way back', async () => {
  const Page = lazyScreen(async () => Broken);
  const navigation = await openScreen('About', Page, { from: 'Wishlist' });
  await screen.findByText('Une erreur est survenue');
  fireEvent.press(screen.getByRole('button', { name: 'Afficher les détails techniques' }));
  screen.getByText('participants is null');
  fireEvent.press(screen.getByRole('button', { name: 'Retour' }));
  await act(async () => undefined);
  expect(navigation.getCurrentRoute()?.name).toBe('Wishlist');
});

test('a section that cannot be drawn leaves the others, and can be tried again', async () => {
  const Page = () => (
    <Sections>
      <Broken />
      <Text>Other section</Text>
    </Sections>
  );
  await openScreen('About', Page);
  await screen.findByText('Other section');
  isBroken = false;
  fireEvent.press(screen.getByRole('button', { name: /n’a pas pu être affichée/ }));
  screen.getByText('Whole again');
});

test('a page whose code could not be loaded opens once the network is back', async () => {
  isBroken = false;
  const load = jest.fn(async () => Broken).mockRejectedValueOnce(new Error('Failed to fetch'));
  await openScreen('About', lazyScreen(load));
  await screen.findByText('Cette page n’a pas pu être chargée');
  await act(async () => [false, true].forEach((isOnline) => onlineManager.setOnline(isOnline)));
  screen.getByText('Whole again');
});
