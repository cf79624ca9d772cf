import { waitFor } from '@testing-library/react-native';
import { Alert } from 'react-native';

import { openConversationSafely } from './conversations';

const BROKEN = 'an answer that cannot be read';
const navigate = jest.fn();
let isInFront = true;
const navigation = { navigate, isFocused: () => isInFront };
const showToast = jest.fn();
const open = (...rest: [name?: string, options?: object]) =>
  openConversationSafely(navigation, 'u2', rest[0], showToast, rest[1]);

function answers(...bodies: unknown[]) {
  const fetched = jest.spyOn(globalThis, 'fetch');
  for (const body of bodies) {
    const text = body === BROKEN ? '<html>' : JSON.stringify(body);
    fetched.mockResolvedValueOnce(new Response(text));
  }
  return fetched;
}

let asked: jest.SpiedFunction<typeof Alert.alert>;
beforeEach(() => {
  jest.clearAllMocks();
  asked = jest
    .spyOn(Alert, 'alert')
    .mockImplementation((_title, _text, buttons) => buttons?.[0]?.onPress?.());
});
afterEach(() => jest.restoreAllMocks());

it.each([
  [{ success: true, data: { status: 'accepted' } }, true],
  [{ success: true, data: { status: 'pending_sent' } }, false],
  [{ success: true, data: { status: 'none', messagingAllowed: true } }, true],
  [{ success: true, data: { status: 'accepted', messagingAllowed: false } }, false],
  [{ success: false }, true],
  [BROKEN, true],
])('after %j it opens: %s', async (answer, opens) => {
  answers(answer);
  await open('Hery', { bookUuid: 'b1', prefillMessage: 'Bonjour' });
  const params = { userUuid: 'u2', userName: 'Hery', prefillMessage: 'Bonjour' };
  expect(navigate.mock.calls).toEqual(opens ? [['Conversation', params]] : []);
  expect(asked).toHaveBeenCalledTimes(opens ? 0 : 1);
});

it('opens nothing once the member has left the page', async () => {
  for (const status of ['accepted', 'none']) {
    answers({ success: true, data: { status } });
    const opening = open('Hery');
    isInFront = false;
    await opening;
    isInFront = true;
  }
  expect(navigate).not.toHaveBeenCalled();
  expect(asked).not.toHaveBeenCalled();
});

it('opens without asking for those who share a book, and for nobody without a uuid', async () => {
  const fetched = answers();
  await open('Hery', { skipFriendCheck: true, bookUuid: 'b1' });
  expect(navigate).toHaveBeenCalledWith('Conversation', {
    userUuid: 'u2',
    userName: 'Hery',
    context: 'book',
    bookUuid: 'b1',
  });
  await openConversationSafely(navigation, undefined, 'Hery', showToast);
  expect(showToast).toHaveBeenCalledWith('Utilisateur introuvable.', 'error');
  expect(navigate).toHaveBeenCalledTimes(1);
  expect(fetched).not.toHaveBeenCalled();
});

it.each([
  [{ success: true }, 'Demande envoyée', 'success'],
  [{ success: false, message: 'Déjà demandé.' }, 'Déjà demandé.', 'error'],
  [{ success: false }, "Impossible d'envoyer la demande.", 'error'],
])('offers a friend request; %j gives "%s"', async (answer, text, type) => {
  const fetched = answers({ success: true, data: { status: 'none' } }, answer);
  await open();
  const [title, message, buttons] = asked.mock.calls[0] ?? [];
  expect(title).toBe('Ami requis');
  expect(message).toContain('ami avec cet utilisateur pour');
  buttons?.find((button) => button.text === 'Envoyer la demande')?.onPress?.();
  await waitFor(() => expect(showToast).toHaveBeenCalled());
  expect(fetched).toHaveBeenCalledWith(
    expect.stringMatching(/\/api\/friends\/u2$/),
    expect.objectContaining({ method: 'POST' }),
  );
  expect(showToast.mock.calls).toEqual([[text, type]]);
});
