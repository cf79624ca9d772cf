import type { Hono } from 'hono';

import type { ServerEvent, ServerEvents } from '../src/api/realtime';
import type { Session } from './auth/auth';
import type { Env } from './http';
import type { MemberEnv } from './signedIn';
import type { SUBJECTS } from './subjects';

/** What the service knows and does about one thing. */
export interface Subject<Tables extends object = object> {
  /** Its tables as the service starts. Those of the subjects before it are filled already. */
  seed?(store: Store): Tables;
  routes: [path: string, routes: Hono<Env> | Hono<MemberEnv>][];
}

/** A function of each subject's tables can only be called with all of them. */
type TakesTables<Of> = Of extends Subject<infer Tables> ? (tables: Tables) => void : never;
type AllTables =
  TakesTables<(typeof SUBJECTS)[number]> extends (tables: infer Tables) => void ? Tables : never;

/** The real-time channel as the routes see it. */
interface Channel {
  emitTo<Event extends ServerEvent>(
    memberUuid: string,
    event: Event,
    payload: ServerEvents[Event],
  ): void;
  emitToAll<Event extends ServerEvent>(event: Event, payload: ServerEvents[Event]): void;
  /** To whoever has the salon's room open. */
  emitToSalon<Event extends ServerEvent>(
    salonUuid: string,
    event: Event,
    payload: ServerEvents[Event],
  ): void;
  /** Closes a salon's room on a member's phones. */
  showOut(memberUuid: string, salonUuid: string): void;
  isOnline(memberUuid: string): boolean;
  close(session: Session): void;
}

/** Everything the service knows. Counts and states seen by members are derived from its rows. */
export interface Store extends AllTables {
  channel: Channel;
  /** The last numeric key given to a row made after the start. */
  lastId: number;
}

export function newId(store: Store): number {
  store.lastId += 1;
  return store.lastId;
}
