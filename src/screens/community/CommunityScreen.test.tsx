import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { Text } from 'react-native';

import { ScreenSource } from '../../app/navigation/lazyScreen';
import { interrupt } from '../../testing/interrupt';
import { openScreen } from '../../testing/openScreen';
import { CommunityScreen } from './CommunityScreen';

const AREAS = [
  ['Corvane', 'Corvane', 'CorvaneForm'],
  ['Évènements', 'Events', 'EventForm'],
  ['Revues', 'Reviews', 'BookReview'],
  ['Tezi Sarime', 'TeziSarime', 'MyLivingBook'],
] as const;
// Each area's page, by the name of its route.
const PAGES = Object.fromEntries(
  AREAS.map(([, route]) => [route, () => <Text>{`Page ${route}`}</Text>]),
);
const Community = () => (
  <ScreenSource value={(route) => PAGES[route]!}>
    <CommunityScreen />
  </ScreenSource>
);

const isActive = (area: string) =>
  expect(screen.getByRole('tab', { name: area })).toHaveProp('accessibilityState', {
    selected: true,
  });

afterEach(() => jest.restoreAllMocks());

test.each([
  ['034 00 000 01', [null, null, null, 'Mon livre']],
  ['034 00 000 04', ['Créer', null, 'Écrire', 'Mon livre']],
  ['034 00 000 05', ['Créer', 'Créer', 'Écrire', 'Mon livre']],
])('%s may create %j', async (phone, buttons) => {
  const navigation = await openScreen('Community', Community, { phone });
  await screen.findByText('Page Corvane');
  for (const [index, [area, page, form]] of AREAS.entries()) {
    fireEvent.press(await screen.findByRole('tab', { name: area }));
    screen.getByText(`Page ${page}`);
    const shown = screen.queryByRole('button', { name: /^(Créer|Écrire|Mon livre)$/ });
    expect(shown?.props.accessibilityLabel ?? null).toBe(buttons[index]);
    if (!shown) continue;
    fireEvent.press(shown);
    await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe(form));
    act(() => navigation.goBack());
  }
});

test('each area says what is unread, and can be asked for again after the member went to another', async () => {
  const community = { corvane: 0, events: 3, reviews: 120, tezisarime: 0 };
  interrupt((request) =>
    request.endsWith('/unread-count-by-type')
      ? Response.json({ success: true, by_type: {}, community })
      : undefined,
  );
  const navigation = await openScreen('Community', CommunityScreen, {
    params: { initialSubTab: 'reviews' },
  });
  await waitFor(() => isActive('Revues'));
  await within(screen.getByRole('tab', { name: 'Revues' })).findByText('99+');
  const events = screen.getByRole('tab', { name: 'Évènements' });
  within(events).getByText('3');
  fireEvent.press(events);
  isActive('Évènements');
  act(() => navigation.setParams({ initialSubTab: 'reviews' }));
  isActive('Revues');
});
