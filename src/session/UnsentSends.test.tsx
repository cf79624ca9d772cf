import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, render, screen, waitFor } from '@testing-library/react-native';

import { auth } from '../api/auth';
import { enqueue, readQueue, updateEntry } from '../api/client/offlineStore';
import { ToastProvider } from '../components/feedback/ToastProvider';
import { interrupt } from '../testing/interrupt';
import { storeSession } from '../testing/storeSession';
import { AuthProvider } from './AuthProvider';
import { UnsentSends } from './UnsentSends';

const App = () => (
  <ToastProvider>
    <AuthProvider>
      <UnsentSends />
    </AuthProvider>
  </ToastProvider>
);

test('what waits is tried again by itself, and what is refused is told once, with the reason', async () => {
  await AsyncStorage.clear();
  const { data } = await auth.login('034 00 000 01', 'demo-1234');
  await storeSession(data);
  const replies = [
    new Response('<h1>502 Bad Gateway</h1>', { status: 502 }),
    Response.json({ success: false, message: "Ce livre n'est plus disponible." }, { status: 409 }),
  ];
  const asked = interrupt((request) =>
    request === 'POST /api/borrows' ? replies.shift() : undefined,
  );
  jest.useFakeTimers();
  render(<App />);
  await act(() => jest.advanceTimersByTimeAsync(1000));
  await act(() => enqueue('/api/borrows', { method: 'POST', title: "Demande d'emprunt" }));
  expect(asked).not.toContain('POST /api/borrows');
  // Requests need real time, so let some pass between the steps.
  for (let seconds = 0; replies.length > 0 && seconds < 30; seconds += 1) {
    await act(() => jest.advanceTimersByTimeAsync(1000));
  }
  jest.useRealTimers();
  await screen.findByText("Demande d'emprunt : envoi impossible. Ce livre n'est plus disponible.");
  expect(asked.filter((request) => request === 'POST /api/borrows')).toHaveLength(2);
  await waitFor(async () => expect(await readQueue()).toEqual([]));
});

test('requests that were given up are told once, and a message stays to be sent again', async () => {
  const { data } = await auth.login('034 00 000 01', 'demo-1234');
  await storeSession(data);
  const giveUp = async (path: string, title?: string) =>
    updateEntry(await enqueue(path, { method: 'POST', title }), { givenUp: 'Non.' });
  await giveUp('/api/messages/soa', 'Message');
  await giveUp('/api/borrows', "Demande d'emprunt");
  render(<App />);
  await screen.findByText(
    "Message : envoi impossible. Non.\nDemande d'emprunt : envoi impossible. Non.",
  );
  await waitFor(async () =>
    expect(await readQueue()).toMatchObject([{ path: '/api/messages/soa', isTold: true }]),
  );
  await act(() => giveUp('/api/borrows'));
  await screen.findByText('Envoi : envoi impossible. Non.');
});
