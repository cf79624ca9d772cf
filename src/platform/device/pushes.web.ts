import type { PushContent } from './pushes';

/** The browser app has no push notifications. */
export const takeLaunchTap = (): PushContent | null => null;
export const onPushTap: typeof import('./pushes').onPushTap = () => () => undefined;
