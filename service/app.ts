import { Hono } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import { cors } from 'hono/cors';
import { HTTPException } from 'hono/http-exception';

import { type Env, refuse } from './http';
import { settleQueues } from './lending/settleQueues';
import { activity } from './routes/activity';
import { addBook } from './routes/addBook';
import { auth } from './routes/auth';
import { book } from './routes/book';
import { books } from './routes/books';
import { borrows } from './routes/borrows';
import { catalogRequests } from './routes/catalogRequests';
import { copies } from './routes/copies';
import { covers } from './routes/covers';
import { demo } from './routes/demo';
import { depots } from './routes/depots';
import { flags } from './routes/flags';
import { friends } from './routes/friends';
import { inventory } from './routes/inventory';
import { loans } from './routes/loans';
import { map } from './routes/map';
import { members } from './routes/members';
import { messages } from './routes/messages';
import { notifications } from './routes/notifications';
import { passwordReset } from './routes/passwordReset';
import { places } from './routes/places';
import { qr } from './routes/qr';
import { registration } from './routes/registration';
import { reservations } from './routes/reservations';
import { retroactive } from './routes/retroactive';
import { reviews } from './routes/reviews';
import { searchMisses } from './routes/searchMisses';
import { tiles } from './routes/tiles';
import { transfers } from './routes/transfers';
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

  app.use('/api/*', async (_c, next) => {
    settleQueues(store);
    await next();
    settleQueues(store);
  });

  app.get('/health', (c) => c.json({ success: true }));
  app.route('/api/admin/catalog-requests', catalogRequests);
  app.route('/api/auth', auth);
  app.route('/api/auth', registration);
  app.route('/api/auth', passwordReset);
  app.route('/api/books', books);
  app.route('/api/books', addBook);
  app.route('/api/books', copies);
  // Last: any other name in the path is a title's.
  app.route('/api/books', book);
  app.route('/api/borrows', borrows);
  app.route('/api/borrows', loans);
  app.route('/api/depots', depots);
  app.route('/api/feature-flags', flags);
  app.route('/api/friends', friends);
  app.route('/api/messages', messages);
  app.route('/api/notifications', notifications);
  app.route('/api/qr', qr);
  app.route('/api/reservations', reservations);
  app.route('/api/retroactive/inventory-session', inventory);
  app.route('/api/retroactive', retroactive);
  app.route('/api/reviews', reviews);
  app.route('/api/transfers', transfers);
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
