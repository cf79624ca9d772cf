import {
  findFocusedRoute,
  getPathFromState,
  getStateFromPath,
  type LinkingOptions,
  type PathConfigMap,
} from '@react-navigation/native';
import { Linking } from 'react-native';

import { settings } from '../../settings';
import type { RootParams } from './params';
import { tabRoutes } from './toMainRoute';

/** The paths that lead into the app from outside, under its own scheme and the web origin. */
const paths: PathConfigMap<RootParams> = {
  Login: 'login',
  Register: 'register',
  ForgotPassword: 'forgot-password',
  Onboarding: 'onboarding',
  MainTabs: {
    screens: {
      Home: 'home',
      Catalogue: 'catalogue',
      Borrows: 'transferts',
      Community: 'community',
      Profile: 'espace',
    },
  },
  BookDetail: 'book/:bookUuid',
  BookJourney: 'book/:bookUuid/journey',
  AnnualRecap: 'recap/:year',
  EventDetail: 'event/:uuid',
  Conversation: 'conversation/:userUuid',
  Depots: 'depots',
  CorvaneRoom: 'salon/:uuid',
  UserProfile: 'profile/:userUuid',
  Wishlist: 'wishlist',
  BooksNearby: 'books-nearby',
  FindRelay: 'find-relay',
  Map: 'map',
  Events: 'events',
  Corvane: 'corvane',
  Reviews: 'reviews',
  Notifications: 'notifications',
};

const linked = new Set([
  ...Object.keys(paths).filter((route) => route !== 'MainTabs'),
  ...tabRoutes,
]);

let isLaunchLinkTaken = false;

/** The link that started the app, followed once: another theme starts the navigator anew. */
async function takeLaunchLink(): Promise<string | null> {
  if (isLaunchLinkTaken) return null;
  isLaunchLinkTaken = true;
  return Linking.getInitialURL();
}

const withoutQuery = (address: string) => address.split(/[?#]/)[0] ?? '';

/**
 * Only what stands in the path counts: a link cannot hand other parameters to a screen, and codes,
 * records and prepared texts stay out of the browser's address.
 */
export const linking: LinkingOptions<RootParams> = {
  prefixes: ['tezivarandel://', settings.webOrigin],
  getInitialURL: takeLaunchLink,
  config: { initialRouteName: 'MainTabs', screens: paths },
  getStateFromPath: (path, options) => getStateFromPath(withoutQuery(path), options),
  getPathFromState: (state, options) => {
    const route = findFocusedRoute(state);
    return route && linked.has(route.name) ? withoutQuery(getPathFromState(state, options)) : '/';
  },
};
