import type { NavigationAction } from '@react-navigation/native';

import { tabRoutes } from './routes';

interface Target {
  name: string;
  params?: object;
  merge?: boolean;
}

/**
 * Lets `navigate()` name a tab like any other route, and makes it go back to a route that is
 * already open instead of opening it a second time.
 */
export function toMainRoute<Action extends NavigationAction>(action: Action): Action {
  if (action.type !== 'NAVIGATE') return action;
  const target = action.payload as Target;
  const { name: screen, params, merge } = target;
  const payload = Object.hasOwn(tabRoutes, screen)
    ? { name: 'MainTabs', params: { screen, params, merge } }
    : target;
  return { ...action, payload: { ...payload, pop: true } };
}
