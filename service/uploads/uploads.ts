import { randomUUID } from 'node:crypto';
import { type Context, Hono } from 'hono';
import { HTTPException } from 'hono/http-exception';

import { type Env, originOf, refuse, stop } from '../http';
import { isAdmin } from '../members/accounts';
import { SESSION_OVER, blockOf, memberOf } from '../signedIn';
import type { Subject } from '../store';
import { sampleDocument } from './sampleDocument';
import { samplePortrait } from './samplePortrait';

export interface Upload {
  bytes: Uint8Array<ArrayBuffer>;
  type: string;
  /** A proof of residence, only for its member and the administrators. */
  isPrivate?: boolean;
}

const MEGABYTE = 1024 * 1024;

const KINDS: [type: string, start: RegExp][] = [
  ['image/jpeg', /^\xff\xd8\xff/],
  ['image/png', /^\x89PNG\r\n\x1a\n/],
  ['image/gif', /^GIF8/],
  ['image/webp', /^RIFF.{4}WEBP/s],
  ['application/pdf', /^%PDF-/],
];

/** The declared type is not to be trusted: the app calls every picture a JPEG. */
function typeOf(bytes: Uint8Array): string | undefined {
  const start = Buffer.from(bytes.subarray(0, 16)).toString('latin1');
  return KINDS.find(([, pattern]) => pattern.test(start))?.[0];
}

/** Stores the files that a form sends as `part`, all of them or none, and gives their paths. */
export async function receiveFiles(
  c: Context,
  part: string,
  most: number,
  megabytes = 2,
): Promise<string[]> {
  const form = await c.req
    .parseBody({ all: true })
    .catch(() => ({}) as Record<string, string | File>);
  const files = [form[part]].flat().filter((file) => file instanceof File);
  if (files.length === 0) stop(c, 400, 'Fichier manquant.');
  if (files.length > most) stop(c, 400, `${most} fichiers au plus.`);
  if (files.some(({ size }) => size > megabytes * MEGABYTE)) {
    throw new HTTPException(413, { res: c.text('Fichier trop volumineux', 413) });
  }
  const kept: [name: string, upload: Upload][] = [];
  for (const file of files) {
    const bytes = new Uint8Array(await file.arrayBuffer());
    const type = typeOf(bytes);
    if (!type) return stop(c, 415, 'Format non accepté. Choisissez une image ou un PDF.');
    kept.push([randomUUID(), { bytes, type }]);
  }
  const { uploads } = (c as Context<Env>).var.store;
  return kept.map(([name, upload]) => {
    uploads.set(name, upload);
    return `/uploads/${name}`;
  });
}

export async function receiveFile(c: Context, part: string, megabytes?: number): Promise<string> {
  const [path] = await receiveFiles(c, part, 1, megabytes);
  return path!;
}

/** The path of an uploaded file, null for other addresses: a foreign server could track who looks at it. */
export function ownFile(c: Context, address: unknown): string | null {
  if (typeof address !== 'string') return null;
  const origin = originOf(c);
  const path = address.startsWith(`${origin}/`) ? address.slice(origin.length) : address;
  return path.startsWith('/uploads/') ? path : null;
}

const routes = new Hono<Env>();

routes.get('/:name', (c) => {
  const upload = c.var.store.uploads.get(c.req.param('name'));
  if (!upload) return c.notFound();
  if (upload.isPrivate) {
    const reader = memberOf(c.var.store, c.req.header('authorization'));
    if (!reader) return refuse(c, 401, SESSION_OVER);
    const mayRead =
      reader.residence_doc_url === c.req.path || (isAdmin(reader) && !blockOf(reader));
    if (!mayRead) return refuse(c, 404, 'Document introuvable.');
  }
  return c.body(upload.bytes, 200, {
    'Content-Type': upload.type,
    'X-Content-Type-Options': 'nosniff',
    'Cache-Control': upload.isPrivate ? 'no-store' : 'private, max-age=31536000, immutable',
  });
});

export const uploads: Subject<{ uploads: Map<string, Upload> }> = {
  seed: () => ({ uploads: new Map([sampleDocument(), samplePortrait()]) }),
  routes: [['/uploads', routes]],
};
