import type { SignIn } from '../src/api/auth';
import { createApp } from './app';
import { DEMO_PASSWORD } from './auth/passwords';
import { freshStore } from './subjects';

/** A new service for a test. Requests are sent as the member who signed in last. */
export function testClient() {
  const store = freshStore();
  const app = createApp(store);
  let token = '';

  async function send<Data = unknown, Extra = unknown>(
    method: string,
    path: string,
    body?: object,
  ) {
    const headers = {
      'Content-Type': 'application/json',
      ...(token && { Authorization: `Bearer ${token}` }),
    };
    const answer = await app.request(path, { method, headers, body: JSON.stringify(body) });
    const envelope = (await answer.json()) as { message?: string; data: Data } & Extra;
    return { httpStatus: answer.status, ...envelope };
  }

  async function signIn(phone: string, password = DEMO_PASSWORD) {
    const answer = await send<SignIn>('POST', '/api/auth/login', { phone, password });
    token = answer.data?.accessToken ?? '';
    return answer;
  }

  const bearing = (accessToken: string) => void (token = accessToken);

  return { app, store, send, signIn, bearing };
}
