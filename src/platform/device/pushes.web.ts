export const numberIcon: typeof import('./pushes').numberIcon = async () => undefined;
export const onPushTap: typeof import('./pushes').onPushTap = () => () => undefined;
export const forgetPushTap: typeof import('./pushes').forgetPushTap = () => undefined;
