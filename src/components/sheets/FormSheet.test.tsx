import { fireEvent, render, screen } from '@testing-library/react-native';
import { Modal, Text } from 'react-native';

import { CenteredDialog } from './CenteredDialog';
import { DialogHeader } from './DialogHeader';
import { FormSheet } from './FormSheet';

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const goBack = () => fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');

test('a form is left by its buttons and by Back, but not while it is being sent', () => {
  const close = jest.fn();
  const send = jest.fn();
  const form = (loading: boolean) => (
    <FormSheet
      visible
      title="Retour"
      onClose={close}
      confirm={{ label: 'Envoyer', loading, onPress: send }}
    />
  );
  render(form(false));
  // A tap beside it by mistake must not close it: the cross is the only one of this name.
  press('Fermer');
  press('Annuler');
  goBack();
  expect(close).toHaveBeenCalledTimes(3);
  press('Envoyer');
  expect(send).toHaveBeenCalledTimes(1);

  screen.rerender(form(true));
  press('Fermer');
  press('Annuler');
  goBack();
  expect(close).toHaveBeenCalledTimes(3);
});

test('a dialog is closed by its cross, by Back and by a tap beside it', () => {
  const close = jest.fn();
  render(
    <CenteredDialog visible onClose={close} outsideLabel="Fermer l'explication">
      <DialogHeader title="Défis" closeLabel="Fermer" onClose={close} />
      <Text>Un livre par mois</Text>
    </CenteredDialog>,
  );
  screen.getByText('Un livre par mois');
  press('Fermer');
  goBack();
  press("Fermer l'explication");
  expect(close).toHaveBeenCalledTimes(3);
});
