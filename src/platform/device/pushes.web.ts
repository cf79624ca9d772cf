import type { PushContent } from './pushes';

/** The browser app takes no pushes. */
export const takeLaunchTap = (): PushContent | null => null;
export const onPushTap: typeof import('./pushes').onPushTap = () => () => undefined;
