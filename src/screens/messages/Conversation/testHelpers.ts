import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { openScreen } from '../../../testing/openScreen';
import { ConversationScreen } from './ConversationScreen';

/** A friend whose messages the signed-in member reads and writes. */
export const TAHINA = 'a0000000-0000-4000-8000-000000000002';

export const open = (params: object = {}) =>
  openScreen('Conversation', ConversationScreen, {
    params: { userUuid: TAHINA, userName: 'Tahina', ...params },
  });
export const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
export const field = () => screen.findByLabelText(/^Message à Tahina/);
/** The field opens once the service has said that the two may write to each other. */
export const type = async (text: string) => {
  await waitFor(async () => expect(await field()).toHaveProp('editable', true));
  fireEvent.changeText(await field(), text);
};
export const write = async (text: string) => {
  await type(text);
  await press('Envoyer le message à Tahina');
};
