import type { Server as HttpServer } from 'node:http';
import { type DefaultEventsMap, type Socket, Server } from 'socket.io';

import type { ClientToServer, ServerToClient } from '../src/api/realtime';
import type { Session } from './auth/auth';
import { acceptToken, sessionOf } from './auth/sessions';
import { accountById } from './members/accounts';
import type { Account } from './members/members';
import { mayRead } from './salons/salonAccess';
import type { Store } from './store';

interface Connected {
  session: Session;
  member: Account;
}

type Phone = Socket<ClientToServer, ServerToClient, DefaultEventsMap, Connected>;

const memberRoom = (uuid: string) => `member:${uuid}`;
const salonRoom = (uuid: string) => `salon:${uuid}`;

/** A field of what a phone sent; "" when it is missing or no text. */
function field(payload: unknown, name: string): string {
  const value = (payload as Record<string, unknown> | null)?.[name];
  return typeof value === 'string' ? value : '';
}

function relay(store: Store, socket: Phone, member: Account): void {
  const { uuid } = member;
  const from = { fromUserUuid: uuid };

  for (const event of ['chat:typing', 'chat:stop_typing'] as const) {
    socket.on(event, (payload: unknown) => {
      socket.to(memberRoom(field(payload, 'toUserUuid'))).emit(event, from);
    });
  }
  socket.on('chat:read', (payload: unknown) => {
    const toUserUuid = field(payload, 'toUserUuid');
    const readUpTo = (payload as { readUpTo?: unknown } | null)?.readUpTo;
    socket.to(memberRoom(toUserUuid)).emit('chat:read', { ...from, readUpTo });
    socket.emit('chat:read_ack', { toUserUuid, readUpTo });
  });

  const visitor = () => ({ userUuid: uuid, userName: member.name });
  socket.on('salon:join', (salonUuid: unknown) => {
    const salon = store.salons.find((each) => each.uuid === salonUuid);
    if (!salon || !mayRead(salon, member)) {
      socket.emit('salon:join_error', { salonUuid });
      return;
    }
    void socket.join(salonRoom(salon.uuid));
    socket
      .to(salonRoom(salon.uuid))
      .emit('salon:user_joined', { salonUuid: salon.uuid, ...visitor() });
  });
  socket.on('salon:leave', (salonUuid) => {
    if (!socket.rooms.has(salonRoom(salonUuid))) return;
    void socket.leave(salonRoom(salonUuid));
    socket.to(salonRoom(salonUuid)).emit('salon:user_left', { salonUuid, ...visitor() });
  });
  for (const event of ['salon:typing', 'salon:stop_typing'] as const) {
    socket.on(event, (payload: unknown) => {
      const salonUuid = field(payload, 'salonUuid');
      if (!socket.rooms.has(salonRoom(salonUuid))) return;
      socket
        .to(salonRoom(salonUuid))
        .emit(event, { salonUuid, ...from, fromUserName: member.name });
    });
  }
}

export function attachRealtime(server: HttpServer, store: Store): Server {
  const io = new Server<ClientToServer, ServerToClient, DefaultEventsMap, Connected>(server, {
    transports: ['websocket'],
    serveClient: false,
  });

  io.use((socket, next) => {
    const token = field(socket.handshake.auth, 'token');
    const session = sessionOf(store, token);
    const member = session && accountById(store, session.accountId);
    if (!member || !acceptToken(session, token)) return next(new Error('Votre session a expiré.'));
    socket.data = { session, member };
    return next();
  });

  io.on('connection', (socket) => {
    const { member } = socket.data;
    void socket.join(memberRoom(member.uuid));
    socket.use((_event, next) => {
      if (member.status === 'active') next();
    });
    relay(store, socket, member);
  });

  store.channel = {
    emitTo: (uuid, event, payload) => (io as Server).to(memberRoom(uuid)).emit(event, payload),
    emitToSalon: (uuid, event, payload) => {
      const salon = store.salons.find((each) => each.uuid === uuid);
      io.of('/').sockets.forEach((socket) => {
        const { member } = socket.data;
        if (!socket.rooms.has(salonRoom(uuid))) return;
        // Members leave, are suspended, or a salon becomes private, while a phone has the salon open.
        if (salon && member.status === 'active' && mayRead(salon, member)) {
          (io as Server).to(socket.id).emit(event, payload);
        } else void socket.leave(salonRoom(uuid));
      });
    },
    isOnline: (uuid) => io.of('/').adapter.rooms.has(memberRoom(uuid)),
    close: (session) =>
      io.of('/').sockets.forEach((socket) => {
        if (socket.data.session === session) socket.disconnect(true);
      }),
  };
  return io;
}
