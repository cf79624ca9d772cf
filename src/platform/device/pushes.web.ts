import type { PushContent } from './pushes';

export const takeLaunchTap = (): PushContent | null => null;
export const onPushTap: typeof import('./pushes').onPushTap = () => () => undefined;
