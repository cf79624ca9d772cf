import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { type Socket, io } from 'socket.io-client';

import type { SignIn } from '../src/api/auth';
import { attachRealtime } from './realtime';
import { testClient } from './testClient';

test('the channel opens with a valid access token, and closes with its session', async () => {
  const { store, send, signIn, bearing } = testClient();
  const server = createServer().listen(0);
  const channel = attachRealtime(server, store);
  const address = `http://localhost:${(server.address() as AddressInfo).port}`;
  const settings = { transports: ['websocket'], forceNew: true, reconnection: false };
  const phones: Socket[] = [];
  const open = (token: string) => {
    const phone = io(address, { ...settings, auth: { token } });
    phones.push(phone);
    return phone;
  };
  const outcome = (phone: Socket) =>
    new Promise((resolve) => {
      phone.once('connect', () => resolve('open')).once('connect_error', () => resolve('refused'));
    });

  try {
    const { data } = await signIn('034 00 000 01');
    const phone = open(data.accessToken);
    expect(await outcome(phone)).toBe('open');
    const typing = new Promise((resolve) => phone.once('chat:typing', resolve));
    const { data: friend } = await signIn('034 00 000 02');
    const other = open(friend.accessToken);
    other.emit('chat:typing', { toUserUuid: data.user.uuid });
    expect(await typing).toEqual({ fromUserUuid: friend.user.uuid });

    // Events of one phone arrive in order, so the typing that follows them shows that they have come.
    const settled = (from: Socket, at: Socket, toUserUuid: string) => {
      const typed = new Promise((resolve) => at.once('chat:typing', resolve));
      from.emit('chat:typing', { toUserUuid });
      return typed;
    };
    const heard: string[] = [];
    other.on('salon:message', ({ message }) => heard.push(message.content));
    const { uuid: salon } = store.salons.find((each) => each.name === 'Chez Miora')!;
    const write = async (content: string) => {
      await send('POST', `/api/corvane/${salon}/messages`, { content });
      await settled(phone, other, friend.user.uuid);
    };
    other.emit('salon:join', salon);
    await settled(other, phone, data.user.uuid);
    await write('Bonsoir');
    await send('DELETE', `/api/corvane/${salon}/leave`);
    bearing(data.accessToken);
    await write('Entre nous');
    expect(heard).toEqual(['Bonsoir']);

    const renewed = await send<SignIn>('POST', '/api/auth/refresh', {
      refreshToken: data.refreshToken,
    });
    store.sessions.at(-2)!.accessTokens.get(data.accessToken)!.endsAt = Date.now();
    expect(await outcome(open(data.accessToken))).toBe('refused');
    expect(await outcome(open(renewed.data.accessToken))).toBe('open');

    const closed = new Promise((resolve) => phone.once('disconnect', resolve));
    await send('POST', '/api/auth/logout', { refreshToken: renewed.data.refreshToken });
    expect(await closed).toBe('io server disconnect');
    expect(await outcome(open(renewed.data.accessToken))).toBe('refused');
  } finally {
    phones.forEach((phone) => phone.close());
    await channel.close();
  }
});
