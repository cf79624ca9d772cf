import { Hono } from 'hono';

import { drawTile } from '../drawTile';
import type { Env } from '../http';

/** Takes the place of a server of map tiles, so that the map is never empty without the internet. */
export const tiles = new Hono<Env>();

tiles.get('/:z{\\d{1,2}}/:x{\\d{1,7}}/:file{\\d{1,7}\\.svg}', (c) => {
  const tile = {
    z: Number(c.req.param('z')),
    x: Number(c.req.param('x')),
    y: parseInt(c.req.param('file'), 10),
  };
  const last = 2 ** tile.z - 1;
  if (tile.z > 19 || tile.x > last || tile.y > last) return c.notFound();
  return c.body(drawTile(tile), 200, {
    'Content-Type': 'image/svg+xml',
    'Cache-Control': 'public, max-age=604800',
  });
});
