import { act, fireEvent, screen } from '@testing-library/react-native';

import type { MainStackParams } from '../../../app/navigation/params';
import { openScreen } from '../../../testing/openScreen';
import { BookDetailScreen } from './BookDetailScreen';

/** Two free copies. */
export const FREE = 'b0000000-0000-4000-8000-000000000001';
/** Three members wait for its only copy. */
export const WAITED_FOR = 'b0000000-0000-4000-8000-000000000008';

export const open = (params: MainStackParams['BookDetail'], phone?: string) =>
  openScreen('BookDetail', BookDetailScreen, { params, phone });
export const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
export const sentTo = (path: string): unknown[] =>
  jest
    .mocked(fetch)
    .mock.calls.filter(([address, init]) => init?.body && String(address).endsWith(path))
    .map(([, init]) => JSON.parse(String(init?.body)));
/** Holds answers back until the gate opens. */
export function gate() {
  let openGate = () => undefined as void;
  const isOpen = new Promise<void>((resolve) => (openGate = resolve));
  return { isOpen, open: () => act(async () => openGate()) };
}
export const outOfReach = (): Promise<Response> =>
  Promise.reject(new TypeError('Network request failed'));
