import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { networkInterfaces } from 'node:os';
import { getRequestListener } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';

import { createApp } from './app';
import { attachRealtime } from './realtime';
import { DEMO_PASSWORD } from './seed';
import { freshStore } from './store';
import type { Account } from './tables';

const WEB_BUILD = 'dist/web';
/** The build puts a hash of a file's content into its name; such a file never changes. */
const HASHED = /[.-][0-9a-f]{32}\./;

const store = freshStore();
const app = createApp(store);

const webFiles = { root: WEB_BUILD, precompressed: true };
app.use(async (c, next) => {
  await next();
  if (c.res.headers.has('Cache-Control')) return;
  const isKept = c.res.ok && HASHED.test(c.req.path);
  c.header('Cache-Control', isKept ? 'public, max-age=31536000, immutable' : 'no-cache');
});
app.get('*', serveStatic(webFiles));
// The app reads the address itself: any page can be opened or reloaded.
app.get('*', (c, next) =>
  /\.\w+$/.test(c.req.path) ? next() : serveStatic({ ...webFiles, path: 'index.html' })(c, next),
);

function describe({ phone, name, role, status, is_relay_member }: Account): string {
  const notes = [role, is_relay_member && 'relay', status].filter(Boolean).join(', ');
  return `  ${phone}  ${name} (${notes})`;
}

const server = createServer(getRequestListener(app.fetch));
attachRealtime(server, store);
server.listen(Number(process.env.PORT ?? 8081), () => {
  const { port } = server.address() as AddressInfo;
  const nearby = Object.values(networkInterfaces())
    .flatMap((addresses) => addresses ?? [])
    .find(({ family, internal }) => family === 'IPv4' && !internal);
  console.log(`Tezi Varandel is at http://localhost:${port}`);
  if (nearby) console.log(`For phones on this network: http://${nearby.address}:${port}`);
  console.log(`\nDemo accounts, all with the password ${DEMO_PASSWORD}:`);
  console.log(store.accounts.map(describe).join('\n'));
});
