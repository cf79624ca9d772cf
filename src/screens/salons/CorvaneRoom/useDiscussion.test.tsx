import { onlineManager } from '@tanstack/react-query';
import { act, screen, waitFor } from '@testing-library/react-native';
import { AppState } from 'react-native';

import type { ServerEvents } from '../../../api/realtime';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { CorvaneRoomScreen } from './CorvaneRoomScreen';

const SALON = '5a000000-0000-4000-8000-000000000002';
let mockTell: (payload: ServerEvents['salon:message']) => void = () => undefined;
let mockDelete: (payload: ServerEvents['message_deleted']) => void = () => undefined;
jest.mock('../../../session/SocketProvider', () => {
  const actual = jest.requireActual('../../../session/SocketProvider');
  const onSalonMessage = (listener: typeof mockTell) => {
    mockTell = listener;
    return () => undefined;
  };
  const onMessageDeleted = (listener: typeof mockDelete) => {
    mockDelete = listener;
    return () => undefined;
  };
  const useSocket = () => ({ ...actual.useSocket(), onSalonMessage, onMessageDeleted });
  return { ...actual, useSocket };
});

afterEach(() => jest.restoreAllMocks());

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

test('a message that its author deletes while the room opens does not stay', async () => {
  let pass = () => {};
  const gate = new Promise<void>((resolve) => (pass = resolve));
  let isFirst = true;
  interrupt(async (request, answer) => {
    const reply = await answer();
    if (!isFirst || !request.includes('/messages?')) return reply;
    isFirst = false;
    const { data, ...said } = (await reply.json()) as { data: object[] };
    await gate;
    return Response.json({ ...said, data: [...data, { ...data[0], uuid: 'm2', content: 'Oups' }] });
  });
  await openScreen('CorvaneRoom', CorvaneRoomScreen, { params: { uuid: SALON } });
  await waitFor(() => expect(isFirst).toBe(false));
  await act(async () => mockDelete({ salonUuid: SALON, messageUuid: 'm2' }));
  await act(async () => pass());
  await act(() => new Promise((resolve) => setTimeout(resolve, 500)));
  expect(screen.queryByText('Chargement des messages…')).toBeNull();
  expect(screen.queryByText('Oups')).toBeNull();
});
