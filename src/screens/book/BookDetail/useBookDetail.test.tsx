/*
 * Drives the page's hook without its interface: an empty component runs the hook and hands its
 * latest result to the tests. They call its actions inside act and read the outcome from the
 * shared variable. One test follows editing, withdrawal and return; the other follows both ways of
 * contacting a holder.
 */
import { useRoute } from '@react-navigation/native';
import { act, waitFor } from '@testing-library/react-native';
import { useEffect } from 'react';

import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import type { BookDetail } from './BookDetail';
import { useBookDetail, type BookDetailRoute } from './useBookDetail';

const AT_MEMBER_AND_RELAY = 'b0000000-0000-4000-8000-000000000001';
const ONE_COPY = 'b0000000-0000-4000-8000-000000000012';

/**
 * Replaced after each render, so a test must read detail again after each action; an object kept
 * from earlier holds old state and old handlers.
 */
let detail: BookDetail;
function Page() {
  const current = useBookDetail(useRoute<BookDetailRoute>(), useAppNavigation());
  // Has no dependency list on purpose: it must run after each render to keep detail current.
  useEffect(() => {
    detail = current;
  });
  return null;
}
async function open(bookUuid: string, phone: string) {
  const navigation = await openScreen('BookDetail', Page, { params: { bookUuid }, phone });
  // detail may still come from the test before, so the identifier is compared as well as the end
  // of loading.
  await waitFor(() => expect(detail?.bookUuid === bookUuid && !detail.loadingDetail).toBe(true));
  return navigation;
}

afterEach(() => jest.restoreAllMocks());

test('an administrator corrects a title, withdraws its only copy and brings it back', async () => {
  await open(ONE_COPY, '034 00 000 05');
  act(() => detail.openEditModal());
  expect(detail.editForm).toMatchObject({
    title: 'Cyrano de Bergerac',
    condition_state: 'Bon état',
  });
  // Two inputs for the optional numbers: text that is not a number is expected to come back as
  // null, while an empty field stays empty.
  const form = { ...detail.editForm, published_year: 'vers 1897', pages: '' };
  // An empty title must not be saved, which shows in the editor staying open.
  act(() => detail.setEditForm({ ...form, title: '' }));
  await act(() => detail.handleEditSave());
  expect(detail.editModal).toBe(true);
  act(() => detail.setEditForm({ ...form, title: 'Cyrano' }));
  await act(() => detail.handleEditSave());
  expect(detail.editModal).toBe(false);
  expect(detail.book).toMatchObject({ title: 'Cyrano', published_year: null, pages: '' });

  act(() => detail.openWithdrawModal());
  // With a single copy there is nothing to choose, so it is expected to be selected already.
  expect(detail.selectedWithdrawCopyUuid).toBe(detail.copies?.data[0]?.uuid);
  act(() => {
    detail.setWithdrawType('damaged');
    detail.setWithdrawReason('  Mouillé  ');
  });
  await act(() => detail.handleWithdraw());
  // The new status may reach the book after handleWithdraw has ended, hence the wait.
  await waitFor(() => expect(detail.book?.withdrawal_status).toBe('damaged'));
  // The spaces typed around the reason are gone.
  expect(detail.book?.withdrawal_reason).toBe('Mouillé');
  await act(() => detail.handleRestore());
  expect(detail.book?.withdrawal_status).toBeNull();
});

test('a relay point is reached by its details, a member by a message, after the choice', async () => {
  const navigation = await open(AT_MEMBER_AND_RELAY, '034 00 000 01');
  // Relies on the order of the holders: the member comes first, the relay point second.
  const [member, relay] = detail.uniqueContactableHolders;
  // Goes through the choice as the sheet would. Neither sheet may be open between the confirmation
  // and onContactModalClosed: the next one waits for the first to be gone. No sheet is drawn here,
  // so the test makes that call itself.
  const choose = async (uuid = '') => {
    await act(() => detail.handleContactHolder());
    expect(detail.showContactModal).toBe(true);
    act(() => detail.setSelectedContactHolderUuid(uuid));
    await act(() => detail.handleConfirmContactHolder());
    expect(detail.showContactModal || detail.showVirtualContactModal).toBe(false);
    await act(async () => detail.onContactModalClosed());
  };
  await choose(relay?.uuid);
  expect(detail.showVirtualContactModal).toBe(true);
  expect(detail.virtualContactInfo).toMatchObject({ kind: 'depot', label: relay?.name });
  act(() => detail.setShowVirtualContactModal(false));

  // Makes the depots request fail with status 500. The details must still open, with a description
  // that says they could not be loaded.
  interrupt((request) =>
    request.includes('/api/depots') ? new Response('', { status: 500 }) : undefined,
  );
  await choose(relay?.uuid);
  expect(detail.virtualContactInfo?.description).toMatch(/^Impossible de charger/);
  act(() => detail.setShowVirtualContactModal(false));

  // A member leads to a conversation instead, with the book as its context and a message already
  // begun.
  await choose(member?.uuid);
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'Conversation',
    params: {
      userUuid: member?.uuid,
      context: 'book',
      bookUuid: AT_MEMBER_AND_RELAY,
      prefillMessage: `Bonjour ${member?.name}, au sujet du livre « Les Misérables » par Victor Hugo. `,
    },
  });
});
