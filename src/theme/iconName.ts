import type { iconNames } from './glyphs';

/** Any text is accepted, since records of the service carry icon names too. */
export type IconName = keyof typeof iconNames | (string & {});
