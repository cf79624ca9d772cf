import { Hono } from 'hono';

import type { Env } from '../http';

export const uploads = new Hono<Env>();

uploads.get('/:name', (c) => {
  const upload = c.var.store.uploads.get(c.req.param('name'));
  if (!upload) return c.notFound();
  return c.body(upload.bytes, 200, {
    'Content-Type': upload.type,
    'X-Content-Type-Options': 'nosniff',
    'Cache-Control': 'private, max-age=31536000, immutable',
  });
});
