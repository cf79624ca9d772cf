import { fireEvent, render, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';

import { Input } from './Input';
import { PasswordInput } from './PasswordInput';
import { SearchField } from './SearchField';

test.each([
  ['in sight', () => <PasswordInput label="Mot de passe" required />, 'Mot de passe (obligatoire)'],
  ['spoken', () => <Input accessibilityLabel="Tarif" placeholder="5000 Ar" />, 'Tarif'],
])("Android's screen reader finds the label of a field that is %s", (_, draw, label) => {
  jest.replaceProperty(Platform, 'OS', 'android');
  render(draw());
  const { accessibilityLabelledBy: nativeID } = screen.getByPlaceholderText(/./).props;
  const [named] = screen.UNSAFE_root.findAll(
    ({ type, props }) => typeof type === 'string' && props.nativeID === nativeID,
  );
  expect(named).toHaveProp('accessibilityLabel', label);
  jest.restoreAllMocks();
});

test('a field says what is wrong with it, and a password shows when asked to', () => {
  const write = jest.fn();
  render(<PasswordInput label="Code" error="Trop court" value="12" onChangeText={write} />);
  const field = screen.getByLabelText('Code');
  expect(field).toHaveProp('accessibilityHint', 'Erreur : Trop court');
  expect(screen.getByRole('alert')).toHaveTextContent('Trop court');
  fireEvent.changeText(field, '123');
  expect(write).toHaveBeenCalledWith('123');

  expect(field).toHaveProp('secureTextEntry', true);
  fireEvent.press(screen.getByRole('button', { name: 'Afficher le mot de passe' }));
  expect(field).toHaveProp('secureTextEntry', false);
  fireEvent.press(screen.getByRole('button', { name: 'Masquer le mot de passe' }));
  expect(field).toHaveProp('secureTextEntry', true);
});

test('a search field invites until something is typed, which can be cleared', () => {
  const write = jest.fn();
  const field = (text: string) => (
    <SearchField value={text} onChangeText={write} placeholder="Titre ou auteur" />
  );
  const invitation = () => screen.queryByText('Titre ou auteur', { includeHiddenElements: true });
  render(field(''));
  expect(invitation()).toBeTruthy();
  expect(screen.queryByRole('button')).toBeNull();
  fireEvent.changeText(screen.getByLabelText('Titre ou auteur'), 'Nour');
  screen.rerender(field('Nour'));
  expect(invitation()).toBeNull();
  fireEvent.press(screen.getByRole('button', { name: 'Effacer la recherche' }));
  expect(write.mock.calls).toEqual([['Nour'], ['']]);
});
