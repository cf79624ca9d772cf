import type { ComponentType } from 'react';

import { lazyScreen } from './lazyScreen';
import type { RootParams } from './params';
import { accessRoutes, pageRoutes, tabRoutes, type Row } from './routes';

const rows: { [route: string]: Row<unknown> } = { ...accessRoutes, ...tabRoutes, ...pageRoutes };
const screens = new Map<string, ReturnType<typeof lazyScreen>>();

export function screenOf(route: string) {
  const known = screens.get(route);
  if (known) return known;
  const { load, isList } = rows[route]!;
  const screen = lazyScreen(
    async () => {
      const module = (await load()) as { [name: string]: ComponentType };
      return module[`${route}Screen`]!;
    },
    { isList, route: route as keyof RootParams },
  );
  screens.set(route, screen);
  return screen;
}
