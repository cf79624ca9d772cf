import type { Row } from './page';
import { accessRoutes, pageRoutes, tabRoutes } from './routes';

const rows: [string, Row<unknown>][] = Object.entries({
  ...accessRoutes,
  ...tabRoutes,
  ...pageRoutes,
});

test.each(rows)('%s opens its screen', async (route, { load }) => {
  expect(await load()).toHaveProperty(`${route}Screen`, expect.any(Function));
});
