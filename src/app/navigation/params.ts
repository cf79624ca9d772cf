import type { NavigatorScreenParams } from '@react-navigation/native';

import type { accessRoutes, pageRoutes, Row, tabRoutes } from './routes';

/** A record handed over already loaded. A screen opened by a link works without it. */
export interface Loaded {
  uuid: string;
}

/** What the location picker hands back. Links bring texts, the picker numbers. */
export interface Picked {
  pickedLat?: number;
  pickedLng?: number;
}

/** A writer, with what the page that leads to theirs knows of them. */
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

/** Everything that `navigate()` takes: the tabs also by their own names. */
export type RootParams = AccessStackParams & MainStackParams & TabParams;

declare global {
  namespace ReactNavigation {
    /** What `useNavigation()` takes everywhere. */
    interface RootParamList extends RootParams {}
  }
}
