import { fireEvent, render, screen } from '@testing-library/react-native';
import { Linking, ScrollView } from 'react-native';

import { layOut } from '../../testing/drag';
import { icons } from '../../testing/icons';
import { reads } from '../../testing/reads';
import { PhoneLink } from '../texts/PhoneLink';
import { ChipGroup } from './ChipGroup';
import { ChoiceRow } from './ChoiceRow';
import { SegmentedTabs } from './SegmentedTabs';
import { SwitchRow } from './SwitchRow';

it('a closed row is told as such, and cannot be chosen', () => {
  const choose = jest.fn();
  render(
    <ChoiceRow
      disabled
      title="Isoraka"
      detail="Complet"
      isChosen={false}
      accessibilityHint="Personne ne peut le recevoir."
      onPress={choose}
    />,
  );
  const row = screen.getByRole('radio', { name: 'Isoraka', checked: false, disabled: true });
  expect(row.props.accessibilityHint).toBe('Personne ne peut le recevoir.');
  reads('Isoraka | Complet', row);
  fireEvent.press(row);
  expect(choose).not.toHaveBeenCalled();
});

it.each([
  ['a ring', {}, ['circle-check'], ['circle']],
  [
    'a ring at the end',
    { mark: 'endRing', icon: 'book' },
    ['book', 'circle-check'],
    ['book', 'circle'],
  ],
  ['a box', { mark: 'box' }, ['check'], []],
  ['a tick', { icon: 'book' }, ['book', 'check'], ['book']],
] as const)('the chosen row is told from the others by %s', (_, look, chosen, other) => {
  render(<ChoiceRow {...look} title="Isoraka" isChosen onPress={jest.fn()} />);
  expect(icons()).toEqual(chosen);
  screen.rerender(<ChoiceRow {...look} title="Isoraka" isChosen={false} onPress={jest.fn()} />);
  expect(icons()).toEqual(other);
});

it('a telephone number says whom it calls, and calls them', () => {
  const dial = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  render(<PhoneLink phone=" 034 00 000 02 " name="Rivo" />);
  fireEvent.press(screen.getByRole('link', { name: 'Appeler Rivo au 034 00 000 02' }));
  expect(dial).toHaveBeenCalledWith('tel:0340000002');
});

it('a row that leads on is a button, and is not told as unchosen', () => {
  render(<ChoiceRow title="Le petit prince" onPress={jest.fn()} />);
  expect(screen.getByRole('button').props['aria-selected']).toBeUndefined();
  expect(icons()).toEqual(['chevron-right']);
});

it.each([
  ['one choice', 2, [false, true, false]],
  ['several choices', [1, 3], [true, false, true]],
  ['none yet', null, [false, false, false]],
])('a group of chips with %s', (_, chosen, states) => {
  const press = jest.fn();
  const options = [{ key: 1, label: 'Livres', count: 1 }, 2, { key: 3, label: 'Relais' }];
  const group = (disabled: boolean) => (
    <ChipGroup
      title="Type"
      role="checkbox"
      options={options}
      chosen={chosen}
      disabled={disabled}
      onPress={press}
    />
  );
  render(group(false));
  reads('Type | Livres | 1 | 2 | Relais');
  const chips = screen.getAllByRole('checkbox');
  expect(chips.map((chip) => chip.props.accessibilityState.checked)).toEqual(states);
  chips.forEach((chip) => fireEvent.press(chip));
  screen.rerender(group(true));
  chips.forEach((chip) => fireEvent.press(chip));
  expect(press.mock.calls).toEqual([[1], [2], [3]]);
});

it('a row of chips that is too long for the page begins at the chosen one', () => {
  const scroll = jest.spyOn(ScrollView.prototype, 'scrollTo').mockReturnValue();
  const options = ['Tous', 'Roman', 'Poésie', 'Voyage'];
  const measure = (chosen: string) => {
    render(<ChipGroup title="Genre" isRow role="radio" options={options} chosen={chosen} />);
    layOut(screen.UNSAFE_getByType(ScrollView), 240);
    screen.getAllByRole('radio').forEach((chip) => layOut(chip, 100));
  };
  measure('Roman');
  expect(scroll).not.toHaveBeenCalled();
  measure('Voyage');
  expect(scroll).toHaveBeenCalledTimes(1);
});

it('tabs say which one is open, and how much is new in the others', () => {
  const open = jest.fn();
  const tabs = [0, 99, 100].map((badge, place) => ({ key: `${place}`, label: `Onglet`, badge }));
  render(
    <SegmentedTabs
      tabs={[...tabs, { key: 'closed', label: 'Fermé', disabled: true }]}
      activeKey="1"
      onTabPress={open}
    />,
  );
  const drawn = screen.getAllByRole('tab');
  expect(drawn.map(({ props }) => props.accessibilityState.selected)).toEqual([
    false,
    true,
    false,
    false,
  ]);
  expect(screen.getAllByText(/^\d+/).map(({ props }) => `${props.children}`)).toEqual([
    '99',
    '99+',
  ]);
  drawn.forEach((tab) => fireEvent.press(tab));
  expect(open.mock.calls).toEqual([['0'], ['1'], ['2']]);
});

it.each([true, false])('a switch that is on (%s) is turned over', (isOn) => {
  const turn = jest.fn();
  const row = { label: 'Rappels', hint: 'Deux jours avant', isOn, onChange: turn };
  render(<SwitchRow {...row} />);
  fireEvent.press(screen.getByRole('switch', { name: 'Rappels', checked: isOn }));
  screen.rerender(<SwitchRow {...row} disabled />);
  fireEvent.press(screen.getByRole('switch', { disabled: true }));
  expect(turn.mock.calls).toEqual([[!isOn]]);
  reads('Rappels | Deux jours avant');
});
