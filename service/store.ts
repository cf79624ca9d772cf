import type { Hono } from 'hono';

import type { ServerEvent, ServerEvents } from '../src/api/realtime';
import type { Session } from './auth/auth';
import type { Env } from './http';
import type { MemberEnv } from './signedIn';
import type { SUBJECTS } from './subjects';

/**
 * A subject of the service, listed in `subjects.ts`. Declare it with its tables, `export const friends: Subject<Friends>
 * = {…}`: with `satisfies Subject` the store would lose all its tables.
 */
export interface Subject<Tables extends object = object> {
  /** Fills the subject's tables at the start. Subjects listed earlier have theirs already. */
  seed?(store: Store): Tables;
  routes: [path: string, routes: Hono<Env> | Hono<MemberEnv>][];
}

/**
 * The tables of all subjects in one type. It takes the detour over functions because TypeScript turns
 * a union of functions into an intersection of their parameters.
 */
type TakesTables<Of> = Of extends Subject<infer Tables> ? (tables: Tables) => void : never;
type AllTables =
  TakesTables<(typeof SUBJECTS)[number]> extends (tables: infer Tables) => void ? Tables : never;

interface Channel {
  /** To all phones of a member. */
  emitTo<Event extends ServerEvent>(
    memberUuid: string,
    event: Event,
    payload: ServerEvents[Event],
  ): void;
  /** To all phones that have the salon open, as long as their members may read it. */
  emitToSalon<Event extends ServerEvent>(
    salonUuid: string,
    event: Event,
    payload: ServerEvents[Event],
  ): void;
  isOnline(memberUuid: string): boolean;
  close(session: Session): void;
}

/** All tables. Counts and states that members see are not stored but computed from these. */
export interface Store extends AllTables {
  channel: Channel;
  /** The last numeric key given to a row made after the start. */
  lastId: number;
}

export function newId(store: Store): number {
  store.lastId += 1;
  return store.lastId;
}
