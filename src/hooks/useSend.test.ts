import { act, renderHook, screen } from '@testing-library/react-native';

import type { ApiResponse } from '../api/client/api';
import {
  BusyError,
  NetworkError,
  QueuedError,
  RefusedError,
  REFRESH_TRANSIENT,
  SESSION_EXPIRED,
} from '../api/client/errors';
import { ToastProvider } from '../components/feedback/ToastProvider';
import { PhoneError } from '../platform/device/phoneError';
import { failureText, useSend } from './useSend';

const texts = { refusal: 'Prêt impossible.', failure: { cut: 'Pas de réponse.' } };

test.each<[string, () => Promise<ApiResponse>, string]>([
  ['a reason', async () => ({ success: false, message: 'Déjà prêté.' }), 'Déjà prêté.'],
  [
    'a reason that is a code',
    async () => ({ success: false, message: 'Error: QUOTA_EXCEEDED' }),
    "Vous avez atteint votre limite d'emprunts.",
  ],
  ['no reason', async () => ({ success: false }), 'Prêt impossible.'],
  ['no answer', () => Promise.reject(new NetworkError()), 'Pas de réponse.'],
  ['a place in the queue', () => Promise.reject(new QueuedError()), new QueuedError().message],
  ['a closed door', () => Promise.reject(new RefusedError('Réservé.', 403)), 'Réservé.'],
  [
    'a crowd',
    () => Promise.reject(new Error(REFRESH_TRANSIENT)),
    'Trop de requêtes. Veuillez patienter quelques instants puis réessayer.',
  ],
])('a change that meets %s is told so', async (_, change, text) => {
  const { result } = renderHook(useSend, { wrapper: ToastProvider });
  await act(async () => expect(await result.current.send(change, texts)).toBeNull());
  screen.getByText(text);
  expect(result.current.isBusy()).toBe(false);
});

test.each([
  ['the end of the session', new Error(SESSION_EXPIRED), /^Votre session/],
  ['a full phone', new PhoneError(), /^Votre téléphone/],
  ['a busy service', new BusyError(503, 'Retour à 14 h.'), /^Retour à 14 h/],
  ['a wait for a busy service', new QueuedError(true), /^Le service est occupé/],
])('%s is not called a bad network', (_, error, text) =>
  expect(failureText(error, () => 'Erreur réseau')).toMatch(text),
);

test('a second press sends nothing, another row does', async () => {
  const finish: ((answer: ApiResponse) => void)[] = [];
  const change = jest.fn(() => new Promise<ApiResponse>((resolve) => finish.push(resolve)));
  const { result } = renderHook(useSend, { wrapper: ToastProvider });
  await act(async () => {
    for (const key of ['a', 'a', 'b']) void result.current.send(change, { key, done: 'Rendu.' });
  });
  expect(change).toHaveBeenCalledTimes(2);
  await act(async () => finish[0]?.({ success: true }));
  expect(['a', 'b'].map(result.current.isBusy)).toEqual([false, true]);
  screen.getByText('Rendu.');
});
