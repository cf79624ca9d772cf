import { Hono } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import { cors } from 'hono/cors';
import { HTTPException } from 'hono/http-exception';

import { type Env, refuse } from './http';
import { activity } from './routes/activity';
import { auth } from './routes/auth';
import { books } from './routes/books';
import { covers } from './routes/covers';
import { demo } from './routes/demo';
import { depots } from './routes/depots';
import { flags } from './routes/flags';
import { friends } from './routes/friends';
import { map } from './routes/map';
import { members } from './routes/members';
import { messages } from './routes/messages';
import { notifications } from './routes/notifications';
import { passwordReset } from './routes/passwordReset';
import { places } from './routes/places';
import { registration } from './routes/registration';
import { searchMisses } from './routes/searchMisses';
import { tiles } from './routes/tiles';
import { uploads } from './routes/uploads';
import { type Store, freshStore } from './store';

/**
 * The service's paths over one store. Opens no port: tests call it in process.
 * A family of paths is a file in `routes/`; its rows are a table of `tables.ts`, filled in `seed/`.
 */
export function createApp(store: Store = freshStore()) {
  const app = new Hono<Env>();
  app.use(cors());
  app.use(bodyLimit({ maxSize: 20 * 1024 * 1024 }));
  app.use((c, next) => {
    c.set('store', store);
    return next();
  });

  app.get('/health', (c) => c.json({ success: true }));
  app.route('/api/auth', auth);
  app.route('/api/auth', registration);
  app.route('/api/auth', passwordReset);
  app.route('/api/books', books);
  app.route('/api/depots', depots);
  app.route('/api/feature-flags', flags);
  app.route('/api/friends', friends);
  app.route('/api/messages', messages);
  app.route('/api/notifications', notifications);
  app.route('/api/users/me', activity);
  app.route('/api/wishlist', searchMisses);
  app.route('/api', map);
  app.route('/api', members);
  app.route('/tiles', tiles);
  app.route('/uploads/covers', covers);
  app.route('/uploads', uploads);
  app.route('/demo', demo);
  app.route('/', places);

  app.all('/api/*', (c) => refuse(c, 404, 'Adresse inconnue.'));
  app.onError((error, c) => {
    if (error instanceof HTTPException) return error.getResponse();
    console.error(error);
    return refuse(c, 500, 'Une erreur est survenue. Veuillez réessayer.');
  });
  return app;
}
