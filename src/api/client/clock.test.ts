import { noteServiceDate, serviceTime } from './clock';

const AT = Date.parse('2026-03-01T08:00:00Z');

test.each([
  ['a phone that is right stays right', 0],
  ['a phone an hour late learns the time', -3_600_000],
])('%s, however slow the answers are', (_what, error) => {
  const clock = jest.spyOn(Date, 'now');
  const answer = (asked: number, written: number, came: number) => {
    clock.mockReturnValue(AT + came + error);
    noteServiceDate(new Date(AT + written).toUTCString(), AT + asked + error);
  };
  answer(0, 0, 0);
  answer(1000, 2000, 13_000);
  expect(serviceTime()).toBe(AT + 13_000);
  clock.mockRestore();
});
