export const numberIcon: typeof import('./pushes').numberIcon = async () => undefined;
export const onPushTap: typeof import('./pushes').onPushTap = () => () => undefined;
