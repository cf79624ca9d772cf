import { act, renderHook } from '@testing-library/react-native';

import type { ApiResponse } from '../api/client/api';
import { NetworkError } from '../api/client/errors';
import { useToggle, type Choice } from './useToggle';

interface Options {
  lastWishWins?: boolean;
  said?: Choice;
}

function openHeart(options: Options = {}) {
  const { said = false, ...others } = options;
  const sent: Choice[] = [];
  const waiting: ((answer: ApiResponse | Error) => void)[] = [];
  const { result, rerender } = renderHook(
    (answer: { said: Choice; saidAt: number }) =>
      useToggle({
        said: () => answer.said,
        saidAt: answer.saidAt,
        send: (_, wanted) => {
          sent.push(wanted);
          return new Promise((resolve, reject) =>
            waiting.push((given) => (given instanceof Error ? reject(given) : resolve(given))),
          );
        },
        ...others,
      }),
    { initialProps: { said, saidAt: 1 } },
  );
  return {
    sent,
    press: (choice?: Choice) => act(() => result.current.toggle('book', choice)),
    answer: (given: ApiResponse | Error) => act(async () => waiting.shift()?.(given)),
    load: (newSaid: Choice, saidAt: number) => rerender({ said: newSaid, saidAt }),
    isOn: (choice?: Choice) => result.current.isOn('book', choice),
    added: () => result.current.added('book'),
  };
}

const yes = { success: true };
const no = { success: false };
const lost = new NetworkError();

test('a slow heart turns at once, and an older list does not turn it back', async () => {
  const heart = openHeart();
  heart.press();
  heart.press();
  heart.load(false, 2);
  expect([heart.isOn(), heart.added()]).toEqual([true, 1]);
  await heart.answer(yes);
  expect([heart.isOn(), heart.added()]).toEqual([true, 1]);
  heart.load(true, 3);
  expect([heart.isOn(), heart.added()]).toEqual([true, 0]);
  heart.load(false, 4);
  expect(heart.isOn()).toBe(false);
  expect(heart.sent).toEqual([true]);
});

test.each([
  ['refused', no],
  ['lost', lost],
])('a heart that was %s is put back', async (_, outcome) => {
  const heart = openHeart({ lastWishWins: true });
  heart.press();
  await heart.answer(outcome);
  expect([heart.isOn(), heart.sent]).toEqual([false, [true]]);
});

test('the last wish wins where it is asked for', async () => {
  const heart = openHeart({ lastWishWins: true });
  heart.press();
  heart.press();
  expect(heart.isOn()).toBe(false);
  await heart.answer(yes);
  await heart.answer(yes);
  expect([heart.isOn(), heart.sent]).toEqual([false, [true, false]]);
});

test('of several reactions one is on', async () => {
  const reaction = openHeart({ said: 'heart' });
  reaction.press('thumbsup');
  expect([reaction.isOn('heart'), reaction.isOn('thumbsup')]).toEqual([false, true]);
  await reaction.answer(no);
  reaction.press('heart');
  expect([reaction.isOn('heart'), reaction.sent]).toEqual([false, ['thumbsup', false]]);
});
