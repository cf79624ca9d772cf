import type { NavigatorScreenParams } from '@react-navigation/native';

import type { Row } from './page';
import type { accessRoutes, pageRoutes, tabRoutes } from './routes';

/** A record that the previous page had loaded. Screens opened by a link must work without it. */
export interface Loaded {
  uuid: string;
}

export interface Author {
  name: string;
  portraitUrl?: string | null;
  nationality?: string | null;
  bio?: string | null;
}

type ParamsOf<Table> = {
  [Route in keyof Table]: Table[Route] extends Row<infer Params> ? Params : never;
};

export type AccessStackParams = ParamsOf<typeof accessRoutes>;
export type TabParams = ParamsOf<typeof tabRoutes>;
export type MainStackParams = { MainTabs: NavigatorScreenParams<TabParams> | undefined } & ParamsOf<
  typeof pageRoutes
>;

/** `navigate()` also takes a tab by its own name: see `toMainRoute`. */
export type RootParams = AccessStackParams & MainStackParams & TabParams;

declare global {
  namespace ReactNavigation {
    /** Types `useNavigation()` for the whole app. */
    interface RootParamList extends RootParams {}
  }
}
