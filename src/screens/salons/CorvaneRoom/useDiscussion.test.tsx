import { onlineManager } from '@tanstack/react-query';
import { act, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';

import type { ServerEvents } from '../../../api/realtime';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { CorvaneRoomScreen } from './CorvaneRoomScreen';

const SALON = '5a000000-0000-4000-8000-000000000002';
let mockTell: (payload: ServerEvents['salon:message']) => void = () => undefined;
jest.mock('../../../session/SocketProvider', () => {
  const actual = jest.requireActual('../../../session/SocketProvider');
  const onSalonMessage = (listener: typeof mockTell) => {
    mockTell = listener;
    return () => undefined;
  };
  return { ...actual, useSocket: () => ({ ...actual.useSocket(), onSalonMessage }) };
});

test('what comes while the phone is in a pocket does not count as read', async () => {
  await openScreen('CorvaneRoom', CorvaneRoomScreen, { params: { uuid: SALON } });
  await screen.findByLabelText('Saisir un message');
  await act(() => new Promise((resolve) => setTimeout(resolve, 500)));
  const asked = interrupt();
  const marks = () => asked.filter((request) => request.endsWith('/read'));
  const { currentState } = AppState;
  AppState.currentState = 'background';
  const message = {
    uuid: 'm1',
    content: 'Coucou',
    author_uuid: 'x',
    author_name: 'Soa',
    created_at: new Date().toISOString(),
  };
  act(() => mockTell({ salonUuid: SALON, message }));
  await screen.findByText('Coucou');
  act(() => onlineManager.setOnline(false));
  act(() => onlineManager.setOnline(true));
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  expect(marks()).toEqual([]);
  AppState.currentState = currentState;
});
