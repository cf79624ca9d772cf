import { randomUUID } from 'node:crypto';
import { type Context, Hono } from 'hono';
import { HTTPException } from 'hono/http-exception';

import { type Env, refuse } from '../http';
import type { Subject } from '../store';

interface Upload {
  bytes: Uint8Array<ArrayBuffer>;
  type: string;
}

const MEGABYTE = 1024 * 1024;

/** How files of the accepted kinds begin. */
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

/** Keeps the file sent in a form's part and gives its path; refuses the request without one. */
export async function receiveFile(
  c: Context,
  part: string,
  megabytes = 2,
): Promise<string> {
  const form = await c.req.parseBody().catch(() => ({}) as Record<string, string | File>);
  const file = form[part];
  if (!file || typeof file === 'string') {
    throw new HTTPException(400, { res: refuse(c, 400, 'Fichier manquant.') });
  }
  if (file.size > megabytes * MEGABYTE) {
    throw new HTTPException(413, { res: c.text('Fichier trop volumineux', 413) });
  }
  const bytes = new Uint8Array(await file.arrayBuffer());
  const type = typeOf(bytes);
  if (!type) {
    throw new HTTPException(415, {
      res: refuse(c, 415, 'Format non accepté. Choisissez une image ou un PDF.'),
    });
  }
  const name = randomUUID();
  (c as Context<Env>).var.store.uploads.set(name, { bytes, type });
  return `/uploads/${name}`;
}

const routes = new Hono<Env>();

routes.get('/:name', (c) => {
  const upload = c.var.store.uploads.get(c.req.param('name'));
  if (!upload) return c.notFound();
  return c.body(upload.bytes, 200, {
    'Content-Type': upload.type,
    'X-Content-Type-Options': 'nosniff',
    'Cache-Control': 'private, max-age=31536000, immutable',
  });
});

export const uploads: Subject<{ uploads: Map<string, Upload> }> = {
  seed: () => ({ uploads: new Map() }),
  routes: [['/uploads', routes]],
};
