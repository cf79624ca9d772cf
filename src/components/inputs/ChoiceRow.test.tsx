import { fireEvent, render, screen } from '@testing-library/react-native';
import { Linking } from 'react-native';

import { PhoneLink } from '../texts/PhoneLink';
import { ChipGroup } from './ChipGroup';
import { ChoiceRow } from './ChoiceRow';

it('a closed row is told as such, and cannot be chosen', () => {
  const choose = jest.fn();
  render(
    <ChoiceRow
      disabled
      title="Isoraka"
      isChosen={false}
      accessibilityHint="Personne ne peut le recevoir."
      onPress={choose}
    />,
  );
  const row = screen.getByRole('radio', { name: 'Isoraka', checked: false, disabled: true });
  expect(row.props.accessibilityHint).toBe('Personne ne peut le recevoir.');
  fireEvent.press(row);
  expect(choose).not.toHaveBeenCalled();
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
});

it.each([
  ['one choice', 2, [false, true, false]],
  ['several choices', [1, 3], [true, false, true]],
  ['none yet', null, [false, false, false]],
])('a group of chips with %s', (_, chosen, states) => {
  const press = jest.fn();
  const options = [{ key: 1, label: 'Livres' }, 2, { key: 3, label: 'Relais' }];
  render(<ChipGroup title="Type" role="checkbox" {...{ options, chosen }} onPress={press} />);
  const chips = screen.getAllByRole('checkbox');
  expect(chips.map((chip) => chip.props.accessibilityState.checked)).toEqual(states);
  chips.forEach((chip) => fireEvent.press(chip));
  expect(press.mock.calls).toEqual([[1], [2], [3]]);
});
