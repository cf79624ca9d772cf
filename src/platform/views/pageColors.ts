import type { Palette } from '../../theme/palettes';

/** Phones have no page around the app. */
export const colorPage: (colors: Palette) => void = () => undefined;
