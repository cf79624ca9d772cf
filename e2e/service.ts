import type { AddressInfo } from 'node:net';
import { after } from 'node:test';

import { DEMO_PASSWORD } from '../service/auth/passwords';
import { createWebServer } from '../service/server';
import type { SignIn } from '../src/api/auth';

// Each test file runs in a process with a service of its own.
const server = createWebServer().listen(0);
export const address = `http://localhost:${(server.address() as AddressInfo).port}`;

after(() => server.close().closeAllConnections());

async function post(path: string, body: object) {
  const answer = await fetch(address + path, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
  });
  return answer.json();
}

/** What happens outside the app: SMS, real-time events, requests of other members. */
export const demo = {
  sms: async (phone: string): Promise<string> => {
    const answer = await fetch(`${address}/demo/sms?phone=${encodeURIComponent(phone)}`);
    return (await answer.json()).code;
  },
  /** An hour passes, so that phones find their access token expired and have to renew it. */
  passHour: () => post('/demo/clock', { hours: 1 }),
  emit: (to: string, event: string, payload: object) => post('/demo/emit', { to, event, payload }),
  /** Signs another member in without a phone, for requests in their name. */
  signIn: async (phone: string, password = DEMO_PASSWORD): Promise<SignIn> =>
    (await post('/api/auth/login', { phone, password })).data,
};
