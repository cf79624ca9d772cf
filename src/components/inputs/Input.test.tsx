import { render, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';

import { Input } from './Input';
import { PasswordInput } from './PasswordInput';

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
