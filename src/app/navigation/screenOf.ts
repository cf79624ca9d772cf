import type { ComponentType } from 'react';

import { lazyScreen } from './lazyScreen';
import type { Row } from './page';
import { accessRoutes, pageRoutes, tabRoutes } from './routes';

const rows: { [route: string]: Row<unknown> } = { ...accessRoutes, ...tabRoutes, ...pageRoutes };
const screens = new Map<string, ReturnType<typeof lazyScreen>>();

export function screenOf(route: string) {
  const known = screens.get(route);
  if (known) return known;
  const row = rows[route]!;
  const screen = lazyScreen(async () => {
    const module = (await row.load()) as { [name: string]: ComponentType };
    return module[`${route}Screen`]!;
  }, row);
  screens.set(route, screen);
  return screen;
}
