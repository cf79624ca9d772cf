import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import type { Borrow } from '../../../api/borrows';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { BorrowsScreen } from './BorrowsScreen';

export const HOLDER = '034 00 000 02';

export const open = (phone?: string) => openScreen('Borrows', BorrowsScreen, { phone });
export const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
export const inDays = (days: number) =>
  new Date(Date.now() + days * 86_400_000 - 60_000).toISOString();
export const confirm = (dialog: jest.SpyInstance) =>
  act(() => void dialog.mock.lastCall?.[2]?.at(-1)?.onPress?.());
export const findRow = (texts: string) => waitFor(() => reads(texts));
/** What the service says, by the beginning of a request's path. */
export const say = (answers: Record<string, unknown>) => (request: string) => {
  const path = Object.keys(answers).find((start) => request.startsWith(`GET /api/${start}`));
  return path ? Response.json({ success: true, data: answers[path] }) : undefined;
};

export const BORROWED: Partial<Borrow> = {
  uuid: 'l',
  book: { uuid: 'b', title: 'Candide', author: 'Voltaire' },
  owner_uuid: 'o',
  owner_name: 'Lova',
  holder_phone: '034 00 000 98',
  due_date: inDays(10),
};
/** The service says that these are the member's own. */
export const loans =
  (...data: object[]) =>
  (request: string) =>
    request === 'GET /api/borrows/mine?limit=100'
      ? Response.json({ success: true, data })
      : undefined;
