import type { IconName } from '../../../theme/iconName';

type Kind = 'tablet' | 'mobile' | 'desktop';

/** The first that fits wins. */
const DEVICES: [words: RegExp, name: string, kind: Kind][] = [
  [/\bipad\b/, 'iPad', 'tablet'],
  [/\b(iphone|ipod|ios)\b/, 'iPhone', 'mobile'],
  [/^(?=.*\bandroid\b).*\b(tablet|sm-t|tab)\b/, 'Android', 'tablet'],
  [/\bandroid\b/, 'Android', 'mobile'],
  [/\b(windows nt|win64|win32)\b/, 'Windows', 'desktop'],
  [/\b(macintosh|mac os x|darwin)\b/, 'Mac', 'desktop'],
  [/\b(linux|x11)\b/, 'Linux', 'desktop'],
];

/** Browsers also name others: Chrome calls itself Safari too. `others` must not match. */
const BROWSERS: [name: string, own: RegExp, others?: RegExp][] = [
  ['Edge', /\bedge\/|edg\/|edgios\//],
  ['Firefox', /\bfirefox\//],
  ['Chrome', /\bchrome\//, /\bchromium\//],
  ['Safari', /\bsafari\//, /\bchrome\//],
  ['okhttp', /\bokhttp\//],
  ['CFNetwork', /\b(cfnetwork|darwin)\//],
];

const ICONS: Record<Kind, IconName> = {
  tablet: 'tablet',
  mobile: 'smartphone',
  desktop: 'monitor',
};

export function describeDevice(userAgent?: string | null): { label: string; icon: IconName } {
  const text = (userAgent ?? '').toLowerCase();
  const [, device, kind] = DEVICES.find(([words]) => words.test(text)) ?? [];
  const [browser] = BROWSERS.find(([, own, others]) => own.test(text) && !others?.test(text)) ?? [];
  return {
    label: [device, browser].filter(Boolean).join(' — '),
    icon: kind ? ICONS[kind] : 'smartphone',
  };
}
