import { Hono } from 'hono';

import { type Env, ok } from '../http';

export const flags = new Hono<Env>();

flags.get('/', (c) => ok(c, c.var.store.flags));
