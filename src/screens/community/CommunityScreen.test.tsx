import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { openScreen } from '../../testing/openScreen';
import { CommunityScreen } from './CommunityScreen';

const isActive = (area: string) =>
  expect(screen.getByRole('tab', { name: area })).toHaveProp('accessibilityState', {
    selected: true,
  });

test.each([
  ['034 00 000 01', [null, null, null, 'Mon livre']],
  ['034 00 000 04', ['Créer', null, 'Écrire', 'Mon livre']],
  ['034 00 000 05', ['Créer', 'Créer', 'Écrire', 'Mon livre']],
])('%s may create %j', async (phone, buttons) => {
  await openScreen('Community', CommunityScreen, { phone });
  for (const [index, area] of ['Corvane', 'Évènements', 'Revues', 'Tezi Sarime'].entries()) {
    fireEvent.press(await screen.findByRole('tab', { name: area }));
    const shown = screen.queryByRole('button', { name: /^(Créer|Écrire|Mon livre)$/ });
    expect(shown?.props.accessibilityLabel ?? null).toBe(buttons[index]);
  }
});

test('an area can be asked for again after the member went to another', async () => {
  const navigation = await openScreen('Community', CommunityScreen, {
    params: { initialSubTab: 'reviews' },
  });
  await waitFor(() => isActive('Revues'));
  fireEvent.press(screen.getByRole('tab', { name: 'Évènements' }));
  isActive('Évènements');
  act(() => navigation.setParams({ initialSubTab: 'reviews' }));
  isActive('Revues');
});
