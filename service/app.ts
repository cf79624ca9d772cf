import { Hono } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import { compress } from 'hono/compress';
import { cors } from 'hono/cors';
import { HTTPException } from 'hono/http-exception';

import { answerRepeats } from './answerRepeats';
import { settleQueues } from './borrows/settleQueues';
import { demo } from './demo';
import { repeatEvents } from './events/repeatEvents';
import { type Env, refuse } from './http';
import type { Store } from './store';
import { SUBJECTS, freshStore } from './subjects';
import { followBatches } from './transfers/relayBatches';

/** Opens no port: tests call it in process. */
export function createApp(store: Store = freshStore()) {
  const app = new Hono<Env>();
  app.use(cors());
  app.use(compress());
  app.use(bodyLimit({ maxSize: 20 * 1024 * 1024 }));
  app.use((c, next) => {
    c.set('store', store);
    return next();
  });

  app.use('/api/*', async (c, next) => {
    followBatches(store);
    repeatEvents(store);
    settleQueues(store);
    await next();
    settleQueues(store);
    // A browser would keep the answers after its member has signed out.
    c.header('Cache-Control', 'no-store');
  });

  app.use('/api/*', answerRepeats());

  app.get('/health', (c) => c.json({ success: true }));
  for (const { routes } of SUBJECTS) {
    // Routes for members have more in their context than `app` knows of: their guards add it.
    routes.forEach(([path, router]) => app.route(path, router as Hono<Env>));
  }
  app.route('/demo', demo);

  app.all('/api/*', (c) => refuse(c, 404, 'Adresse inconnue.'));
  app.onError((error, c) => {
    if (error instanceof HTTPException) return error.getResponse();
    console.error(error);
    return refuse(c, 500, 'Une erreur est survenue. Veuillez réessayer.');
  });
  return app;
}
