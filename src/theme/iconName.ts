import type { iconNames } from './glyphs';

/** The names that the app draws. Records of the service carry names too: any text is accepted. */
export type IconName = keyof typeof iconNames | (string & {});
