import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { TeziAlertProvider } from '../../../components/feedback/TeziAlertProvider';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { CorvaneRoomScreen } from './CorvaneRoomScreen';

export const salonUuid = (id: number) => `5a000000-0000-4000-8000-${String(id).padStart(12, '0')}`;

export const open = (id = 1, params: object = {}, phone?: string) =>
  openScreen('CorvaneRoom', CorvaneRoomScreen, {
    params: { uuid: salonUuid(id), ...params },
    phone,
  });
export const RoomWithDialogs = () => (
  <TeziAlertProvider>
    <CorvaneRoomScreen />
  </TeziAlertProvider>
);
/** With a single message, it is drawn quickly. */
export const SMALL = salonUuid(2);
export const openWithDialogs = async () => {
  await openScreen('CorvaneRoom', RoomWithDialogs, { params: { uuid: SMALL } });
  await waitFor(() => expect(screen.queryByText('Chargement des messages…')).toBeNull());
};
export const refuse = (part: string, message = 'Pas maintenant.') =>
  interrupt((request) =>
    request.includes(part) ? Response.json({ success: false, message }) : undefined,
  );
export const write = async (text: string) => {
  fireEvent.changeText(await screen.findByLabelText('Saisir un message'), text);
  fireEvent.press(screen.getByLabelText('Envoyer le message'));
};
