import { serviceTime } from '../../../api/client/clock';
import { send } from '../../../api/client/transport';
import { HOUR } from '../../../utils/durations';
import { registrationWait } from './registrationWait';

test('a phone whose clock is three hours behind does not make its member wait longer', async () => {
  const now = Date.now();
  const date = new Date(now + 3 * HOUR).toUTCString();
  jest.spyOn(globalThis, 'fetch').mockResolvedValue(new Response('{}', { headers: { date } }));
  await send('/health', {}, 1000);
  const registered = now - 22 * HOUR;
  expect(registrationWait(new Date(registered).toISOString(), serviceTime()).hoursToReminder).toBe(
    0,
  );
  // A number is a time of the phone's own clock.
  expect(registrationWait(registered, serviceTime()).hoursToReminder).toBe(2);
});
