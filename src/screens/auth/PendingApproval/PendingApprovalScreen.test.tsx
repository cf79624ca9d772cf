import AsyncStorage from '@react-native-async-storage/async-storage';
import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { auth } from '../../../api/auth';
import { queryClient } from '../../../api/client/queryClient';
import { App } from '../../../app/App';
import { AuthProvider } from '../../../session/AuthProvider';
import { interrupt } from '../../../testing/interrupt';
import { reads } from '../../../testing/reads';
import { scriptedFetch } from '../../../testing/scriptedFetch';
import { storeSession } from '../../../testing/storeSession';
import { PendingApprovalScreen } from './PendingApprovalScreen';

const signIn = async (phone: string) => (await auth.login(phone, 'demo-1234')).data!;

async function approve(memberUuid: string) {
  const { accessToken } = await signIn('034 00 000 05');
  await fetch(`http://localhost/api/admin/members/${memberUuid}/approve`, {
    method: 'PATCH',
    headers: { Authorization: `Bearer ${accessToken}` },
  });
}

afterEach(() => jest.useRealTimers());

test('an approval opens the app while the page waits', async () => {
  const { accessToken, refreshToken, user } = await signIn('034 00 000 07');
  await storeSession({ accessToken, refreshToken });
  // The clock must not go back behind the service's start: the member would have waited for 29 hours.
  jest.useFakeTimers({ now: Date.now() });
  render(<App />);
  await screen.findByText('30h écoulées sur 48h');
  fireEvent.press(screen.getByRole('button', { name: /^Vérifier manuellement/ }));
  await screen.findByText('Statut vérifié — votre compte est toujours en attente.');
  interrupt((request) => {
    if (request.endsWith('/relance-admin')) return Promise.reject(new TypeError('cut'));
    return request.endsWith('/auth/me') ? new Response('<html>', { status: 502 }) : undefined;
  });
  fireEvent.press(screen.getByRole('button', { name: /^Vérifier manuellement/ }));
  await screen.findByText('Vérification impossible. Réessayez plus tard.');
  fireEvent.press(screen.getByRole('button', { name: /^Relancer/ }));
  await screen.findByText("Erreur lors de l'envoi. Réessayez.");
  jest.restoreAllMocks();

  await approve(user.uuid);
  fireEvent.press(screen.getByRole('button', { name: /^Relancer/ }));
  await screen.findByText("Cette inscription n'est pas en attente.");
  screen.getByRole('button', { name: /^Relancer/ });

  await act(() => jest.advanceTimersByTimeAsync(60000));
  await screen.findByRole('tab', { name: 'Catalogue' });
});

const ago = (hours: number) => Date.now() - hours * 3600000;
const since = (hours: number) => new Date(ago(hours)).toISOString();

test.each([
  ['nobody knows since when', undefined, undefined, null, 24],
  ['23 h 12 min', since(23.2), undefined, 23, 1],
  ['a whole day', since(24), undefined, 24, 0],
  ['nearly three days', since(70), undefined, 48, 0],
  ['only the phone knows', undefined, ago(30), 30, 0],
  ['the record, unreadable, goes before the phone', 'hier', ago(30), null, 24],
])('the wait: %s', async (_case, createdAt, registeredAt, elapsed, untilReminder) => {
  scriptedFetch(({ path }) => ({
    body: {
      success: true,
      ...(path === '/api/auth/me' && { data: { id: 7, created_at: createdAt } }),
    },
  }));
  await storeSession();
  await AsyncStorage.setItem('tezi_pending_registration', JSON.stringify({ registeredAt }));
  render(
    <QueryClientProvider client={queryClient}>
      <AuthProvider>
        <PendingApprovalScreen />
      </AuthProvider>
    </QueryClientProvider>,
  );

  await screen.findByText(
    untilReminder ? `Relance disponible dans ${untilReminder}h` : "Relancer l'administrateur",
  );
  expect(screen.queryByText(/écoulées/)?.children[0] ?? null).toBe(
    elapsed && `${elapsed}h écoulées sur 48h`,
  );
  reads('Numéro vérifié | Validation admin | en cours… | Compte activé');
});
