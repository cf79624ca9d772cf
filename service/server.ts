import { createServer } from 'node:http';
import { getRequestListener } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';

import { createApp } from './app';
import { attachRealtime } from './realtime';
import type { Store } from './store';
import { freshStore } from './subjects';

const webBuild = { root: 'dist/web', precompressed: true };
/** The build puts a hash of a file's content into its name; such a file never changes. */
const HASHED = /[.-][0-9a-f]{32}\./;

/** The browser app, the service's paths and its real-time channel behind one port. */
export function createWebServer(store: Store = freshStore()) {
  const app = createApp(store);
  app.use(async (c, next) => {
    await next();
    if (c.res.headers.has('Cache-Control')) return;
    const isKept = c.res.ok && HASHED.test(c.req.path);
    c.header('Cache-Control', isKept ? 'public, max-age=31536000, immutable' : 'no-cache');
  });
  app.get('*', serveStatic(webBuild));
  // The app reads the address itself, so any page can be opened or reloaded.
  const page = serveStatic({ ...webBuild, path: 'index.html' });
  app.get('*', (c, next) => (/\.\w+$/.test(c.req.path) ? next() : page(c, next)));

  const server = createServer(getRequestListener(app.fetch));
  attachRealtime(server, store);
  return server;
}
