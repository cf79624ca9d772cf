import type { Palette } from '../../theme/palettes';

export const colorPage: (colors: Palette) => void = () => undefined;
