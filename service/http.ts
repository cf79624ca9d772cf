import type { IncomingMessage } from 'node:http';
import type { Context } from 'hono';
import { HTTPException } from 'hono/http-exception';
import type { ContentfulStatusCode } from 'hono/utils/http-status';

import type { Position } from '../src/api/places';
import type { Store } from './store';

/** The context of every route. `incoming` is missing when a test calls the service in process. */
export interface Env {
  Bindings: { incoming?: IncomingMessage };
  Variables: { store: Store };
}

/** Answers with `data`; `extra` are the fields beside it, such as `message`. */
export const ok = <Data>(c: Context, data?: Data, extra: object = {}) =>
  c.json({ success: true, data, ...extra });

export const refuse = (
  c: Context,
  status: ContentfulStatusCode,
  message: string,
  extra: object = {},
) => c.json({ success: false, message, ...extra }, status);

/** Refuses from within a function that a route calls: ends the request. */
export function stop(
  c: Context,
  status: ContentfulStatusCode,
  message: string,
  extra?: object,
): never {
  throw new HTTPException(status, { res: refuse(c, status, message, extra) });
}

/** The row whose key the path gives as `param`. Ends the request with a 404 when there is none. */
export const rowInPath = <Row extends { uuid: string }>(
  c: Context,
  rows: Row[],
  param: string,
  message: string,
): Row => rows.find(({ uuid }) => uuid === c.req.param(param)) ?? stop(c, 404, message);

const positive = (value: string | undefined, otherwise: number) => {
  const number = Math.floor(Number(value));
  return number >= 1 ? number : otherwise;
};

export function pageOf<Row>(c: Context, rows: Row[]) {
  const page = positive(c.req.query('page'), 1);
  const limit = Math.min(positive(c.req.query('limit'), 20), 200);
  const pagination = {
    total: rows.length,
    totalPages: Math.ceil(rows.length / limit),
    hasMore: page * limit < rows.length,
  };
  return { rows: rows.slice((page - 1) * limit, page * limit), pagination };
}

export function okPage<Row>(c: Context, rows: Row[], extra: object = {}) {
  const { rows: page, pagination } = pageOf(c, rows);
  return ok(c, page, { pagination, ...extra });
}

/** The address that this request came to, for answers that must name a complete one. */
export function originOf(c: Context): string {
  const { origin } = new URL(c.req.url);
  // A proxy before the service may be the one that speaks https.
  const isSecure = c.req.header('x-forwarded-proto')?.startsWith('https');
  return isSecure ? origin.replace(/^http:/, 'https:') : origin;
}

export async function readBody(c: Context): Promise<Record<string, unknown>> {
  const body: unknown = await c.req.json().catch(() => null);
  return body && typeof body === 'object' ? (body as Record<string, unknown>) : {};
}

export const textOrNull = (value: unknown) => (typeof value === 'string' && value.trim()) || null;

/** A day like "2027-01-31". Null for other texts, and for February 31, which `Date` takes for March 3. */
export function dayOrNull(value: unknown): string | null {
  const day = new Date(String(value));
  const isDay = !Number.isNaN(day.getTime()) && day.toISOString().slice(0, 10) === value;
  return isDay ? String(value) : null;
}

/** Looks up a name that came with a request. `table[name]` would also find "constructor" and its like. */
export const named = <Value>(
  table: Record<string, Value>,
  name?: string | null,
): Value | undefined => (name && Object.hasOwn(table, name) ? table[name] : undefined);

/** The named fields of the request as texts: numbers written out, anything else "". */
export async function readTexts<Name extends string>(
  c: Context,
  ...names: Name[]
): Promise<Record<Name, string>> {
  const body = await readBody(c);
  const text = (value: unknown) =>
    typeof value === 'string' || typeof value === 'number' ? String(value) : '';
  return Object.fromEntries(names.map((name) => [name, text(body[name])])) as Record<Name, string>;
}

/** The query's `lat` and `lng`, when both are there and can be a place on earth. */
export function positionOf(c: Context): Position | null {
  const lat = parseFloat(c.req.query('lat') ?? '');
  const lng = parseFloat(c.req.query('lng') ?? '');
  return Math.abs(lat) <= 90 && Math.abs(lng) <= 180 ? { lat, lng } : null;
}

/** The device's address; nothing when called in process. */
export const callerOf = ({ env }: { env?: Env['Bindings'] }): string | null =>
  env?.incoming?.socket.remoteAddress?.replace('::ffff:', '') ?? null;

export const isOn = (value?: string) => value === '1' || value === 'true';
