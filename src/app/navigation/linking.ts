import {
  findFocusedRoute,
  getPathFromState,
  getStateFromPath,
  type LinkingOptions,
} from '@react-navigation/native';
import { Linking } from 'react-native';

import { settings } from '../../settings';
import { bringScreen } from './lazyScreen';
import type { RootParams } from './params';
import { accessRoutes, pageRoutes, tabRoutes, type Row } from './routes';

const pathsOf = (rows: { [route: string]: Row<unknown> }) =>
  Object.fromEntries(
    Object.entries(rows).flatMap(([route, { path }]) => (path === undefined ? [] : [[route, path]])),
  );

const tabPaths = pathsOf(tabRoutes);
const paths = { ...pathsOf(accessRoutes), ...pathsOf(pageRoutes) };
const linked = new Set(Object.keys({ ...paths, ...tabPaths }));

let isLaunchLinkTaken = false;

/** The link that started the app, followed once: another theme starts the navigator anew. */
async function takeLaunchLink(): Promise<string | null> {
  if (isLaunchLinkTaken) return null;
  isLaunchLinkTaken = true;
  return Linking.getInitialURL();
}

const withoutQuery = (address: string) => address.split(/[?#]/)[0] ?? '';

const rows: { [route: string]: Row<unknown> | undefined } = { ...tabRoutes, ...pageRoutes };

/** A link hands a screen what stands in its path, and of its query only what the route allows. */
const readLink: typeof getStateFromPath = (link, options) => {
  const path = withoutQuery(link);
  const state = getStateFromPath(path, options);
  const route = state && findFocusedRoute(state);
  const query = new URLSearchParams(link.slice(path.length).split('#')[0]);
  const kept = (rows[route?.name ?? '']?.query ?? []).flatMap((name) => {
    const value = query.get(name);
    return value ? [[name, value]] : [];
  });
  return kept.length > 0 ? getStateFromPath(`${path}?${new URLSearchParams(kept)}`, options) : state;
};

/** Codes, records and prepared texts stay out of the browser's address. */
export const linking: LinkingOptions<RootParams> = {
  prefixes: ['tezivarandel://', settings.webOrigin],
  getInitialURL: takeLaunchLink,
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

/**
 * Has the code of the page that the app starts with brought. In a browser that is a request: it need
 * not wait until the service has said who the member is.
 */
export async function loadFirstPage(): Promise<void> {
  const address = await Linking.getInitialURL();
  const state = getStateFromPath(address ? new URL(address).pathname : '/', linking.config);
  const route = state && findFocusedRoute(state);
  await bringScreen(route && route.name in rows ? route.name : 'Home');
}
