import { act, render } from '@testing-library/react-native';
import { Text } from 'react-native';

import { fakeService } from '../testing/fakeChannel';
import { scriptedFetch } from '../testing/scriptedFetch';
import { storeSession } from '../testing/storeSession';
import { AuthProvider } from './AuthProvider';
import { PresenceProvider, usePresenceStatus } from './PresenceProvider';
import { SocketProvider } from './SocketProvider';

jest.mock('socket.io-client', () => jest.requireActual('../testing/fakeChannel'));

const Dot = ({ uuid }: { uuid: string }) => <Text>{`${uuid} ${usePresenceStatus(uuid)}`}</Text>;

const page = (uuids: string[]) => (
  <AuthProvider>
    <SocketProvider>
      <PresenceProvider>
        {uuids.map((uuid, index) => (
          <Dot key={index} uuid={uuid} />
        ))}
      </PresenceProvider>
    </SocketProvider>
  </AuthProvider>
);

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('one question serves all the members on screen', async () => {
  const sent = scriptedFetch(({ path }) =>
    path === '/api/auth/me'
      ? { body: { success: true, data: { uuid: 'me' } } }
      : { body: { success: true, data: { online: ['a'] } } },
  );
  const asked = () =>
    sent.filter(({ path }) => path === '/api/presence/query').map(({ body }) => body);
  await storeSession();
  const { getByText, rerender } = render(page([]));
  await pass(0);
  rerender(page(['me', 'a']));
  await pass(1000);
  rerender(page(['me', 'a', 'a', 'b']));
  await pass(1100);
  getByText('b unknown');
  getByText('me offline');
  expect(asked()).toEqual([]);

  await pass(100);
  expect(asked()).toEqual([{ uuids: ['me', 'a', 'b'] }]);
  getByText('b offline');
  await act(async () => fakeService.connect());
  getByText('me online');

  rerender(page(['me', 'a']));
  await pass(20000);
  expect(asked()[1]).toEqual({ uuids: ['me', 'a'] });
  getByText('a online');
});
