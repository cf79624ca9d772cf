import {
  findFocusedRoute,
  getPathFromState,
  getStateFromPath,
  type LinkingOptions,
} from '@react-navigation/native';
import { Linking } from 'react-native';

import type { User } from '../../api/auth';
import { attempt } from '../../api/client/attempt';
import { serviceTime } from '../../api/client/clock';
import { buildSettings } from '../../buildSettings';
import { afterSystemWindow } from '../../platform/device/systemWindow';
import type { Row } from './page';
import type { RootParams } from './params';
import { accessRoutes, pageRoutes, tabRoutes } from './routes';
import { screenOf } from './screenOf';

const pathsOf = (rows: { [route: string]: Row<unknown> }) =>
  Object.fromEntries(
    Object.entries(rows).flatMap(([route, { path }]) =>
      path === undefined ? [] : [[route, path]],
    ),
  );

const tabPaths = pathsOf(tabRoutes);
const paths = { ...pathsOf(accessRoutes), ...pathsOf(pageRoutes) };
const linked = new Set(Object.keys({ ...paths, ...tabPaths }));

const withoutQuery = (address: string) => address.split(/[?#]/)[0] ?? '';

const rows: { [route: string]: Row<unknown> | undefined } = { ...tabRoutes, ...pageRoutes };

/** Of a link's query, a screen gets only the parameters that its route allows. */
const readLink: typeof getStateFromPath = (link, options) => {
  const path = withoutQuery(link);
  const state = getStateFromPath(path, options);
  const route = state && findFocusedRoute(state);
  const query = new URLSearchParams(link.slice(path.length).split('#')[0]);
  const kept = (rows[route?.name ?? '']?.query ?? []).flatMap((name) => {
    const value = query.get(name);
    return value ? [[name, value]] : [];
  });
  return kept.length > 0
    ? getStateFromPath(`${path}?${new URLSearchParams(kept)}`, options)
    : state;
};

/** The browser's address shows no parameters: they may hold codes, records or drafted texts. */
export const linking: LinkingOptions<RootParams> = {
  prefixes: ['tezivarandel://', buildSettings.webOrigin],
  getInitialURL: () => Linking.getInitialURL(),
  subscribe: (follow) => {
    const links = Linking.addEventListener('url', ({ url }) =>
      afterSystemWindow(() => follow(url)),
    );
    return () => links.remove();
  },
  config: {
    initialRouteName: 'MainTabs',
    screens: { ...paths, MainTabs: { screens: tabPaths } },
  },
  getStateFromPath: readLink,
  getPathFromState: (state, options) => {
    const route = findFocusedRoute(state);
    return route && linked.has(route.name) ? withoutQuery(getPathFromState(state, options)) : '/';
  },
};

async function firstPage(): Promise<string> {
  const address = await Linking.getInitialURL();
  // To look up "/" among all routes costs a modest phone a good part of its start.
  if (!address) return 'Home';
  const state = getStateFromPath(new URL(address).pathname, linking.config);
  const route = state && findFocusedRoute(state);
  return route && route.name in rows ? route.name : 'Home';
}

/** Loads the first page's code while the service still checks the session: in a browser both are requests. */
export const loadFirstPage = async () => screenOf(await firstPage()).loadOnce();

/** Home's requests leave before it is drawn. Other pages have few. */
export const askForFirstPage = (user: User) =>
  // Without an answer Home asks again, and reports a failure itself.
  attempt(async () => {
    if (user.status !== 'active' || (await firstPage()) !== 'Home') return;
    const { askForHome } = await import('../../screens/home/Home/homeRecords');
    askForHome(user, serviceTime());
  });
