import type { NavigationAction } from '@react-navigation/native';

import type { TabParams } from './params';

export const tabRoutes = ['Home', 'Catalogue', 'Borrows', 'Community', 'Profile'] as const;

const isTab = (name: string): name is keyof TabParams =>
  (tabRoutes as readonly string[]).includes(name);

interface Target {
  name: string;
  params?: object;
}

/**
 * Lets `navigate()` name a tab like any other route, and makes it go back to a route that is
 * already open instead of opening it a second time.
 */
export function toMainRoute<Action extends NavigationAction>(action: Action): Action {
  if (action.type !== 'NAVIGATE') return action;
  const target = action.payload as Target;
  const payload = isTab(target.name)
    ? { ...target, name: 'MainTabs', params: { screen: target.name, params: target.params } }
    : target;
  return { ...action, payload: { ...payload, pop: true } };
}
