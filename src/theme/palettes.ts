/** Each palette has one accent colour, called `gold` even where it is green or blue. */
interface Base {
  bg: string;
  bgCard: string;
  bgCardDeep: string;
  bgInput: string;
  gold: string;
  goldLight: string;
  text: string;
  textMuted: string;
  warning: string;
  info: string;
  textInverse: string;
  tabInactive: string;
  tabBar: string;
}

const GREEN = '#2D8A5E';
const RED = '#9B2C2C';

export function tint(hex: string, opacity: number): string {
  const value = parseInt(hex.slice(1), 16);
  return `rgba(${value >> 16},${(value >> 8) & 255},${value & 255},${opacity})`;
}

/** Mixes two "#RRGGBB" colours: `share` of `hex`, the rest of `under`. */
export function blend(hex: string, under: string, share: number): string {
  const [over, below] = [hex, under].map((color) => parseInt(color.slice(1), 16)) as [
    number,
    number,
  ];
  const channels = [16, 8, 0].map((shift) =>
    Math.round(((over >> shift) & 255) * share + ((below >> shift) & 255) * (1 - share)),
  );
  return `rgb(${channels.join(', ')})`;
}

function palette(base: Base) {
  const { gold, warning, info } = base;
  /**
   * Background of tinted boxes. Mixed with the card's colour, since a see-through tint looks muddy on the
   * page. The accent takes a larger share: with less, boxes have the colour of the page around them.
   */
  const onCard = (color: string, share = 0.05) => blend(color, base.bgCard, share);
  return {
    bg: base.bg,
    bgCard: base.bgCard,
    bgCardDeep: base.bgCardDeep,
    bgInput: base.bgInput,
    bgOverlay: 'rgba(255,255,255,0.85)',
    gold,
    goldLight: base.goldLight,
    goldBg: tint(gold, 0.08),
    goldCard: onCard(gold, 0.08),
    goldBorder: tint(gold, 0.25),
    text: base.text,
    textMuted: base.textMuted,
    textFaint: base.textMuted,
    border: tint(gold, 0.2),
    borderFaint: 'rgba(0,0,0,0.08)',
    green: GREEN,
    greenBg: tint(GREEN, 0.1),
    greenCard: onCard(GREEN),
    greenBorder: tint(GREEN, 0.25),
    red: RED,
    redBg: tint(RED, 0.08),
    redCard: onCard(RED),
    redBorder: tint(RED, 0.25),
    orange: warning,
    blue: info,
    blueBg: tint(info, 0.08),
    blueCard: onCard(info),
    success: '#1F6D44',
    successBg: tint(GREEN, 0.1),
    successCard: onCard(GREEN),
    successBorder: tint(GREEN, 0.25),
    warning,
    warningBg: tint(warning, 0.1),
    warningCard: onCard(warning),
    warningBorder: tint(warning, 0.25),
    danger: RED,
    dangerBg: tint(RED, 0.08),
    dangerCard: onCard(RED),
    dangerBorder: tint(RED, 0.2),
    info,
    infoBg: tint(info, 0.08),
    infoCard: onCard(info),
    infoBorder: tint(info, 0.2),
    textInverse: base.textInverse,
    tabActive: gold,
    tabInactive: base.tabInactive,
    tabBar: base.tabBar,
    statusBar: 'dark-content' as const,
  };
}

export type Palette = ReturnType<typeof palette>;

export const MARRON_COLORS = palette({
  bg: '#F5EFE6',
  bgCard: '#FBF7F0',
  bgCardDeep: '#EDE4D6',
  bgInput: 'rgba(80,50,20,0.05)',
  gold: '#8B4513',
  goldLight: '#A0522D',
  text: '#2C1810',
  textMuted: '#6B5B4F',
  warning: '#6B3410',
  info: '#001F5B',
  textInverse: '#FBF7F0',
  tabInactive: '#A89888',
  tabBar: 'rgba(251,247,240,0.97)',
});

export const SAPIN_COLORS = palette({
  bg: '#EDE4D3',
  bgCard: '#F7F1E5',
  bgCardDeep: '#E2D9C8',
  bgInput: 'rgba(60,50,30,0.05)',
  gold: '#1A4D3A',
  goldLight: '#2A6B52',
  text: '#1A1A2E',
  textMuted: '#5A6478',
  warning: '#8B4513',
  info: '#001F5B',
  textInverse: '#F7F5F0',
  tabInactive: '#A0AAB8',
  tabBar: 'rgba(247,245,240,0.97)',
});

export const MARINE_COLORS = palette({
  bg: '#E9EDF3',
  bgCard: '#F6F8FB',
  bgCardDeep: '#DCE3EC',
  bgInput: 'rgba(0,31,91,0.05)',
  gold: '#001F5B',
  goldLight: '#1A3F7B',
  text: '#10182A',
  textMuted: '#4B5768',
  warning: '#8B4513',
  info: '#3A5F9E',
  textInverse: '#F6F8FB',
  tabInactive: '#8B98AC',
  tabBar: 'rgba(246,248,251,0.97)',
});

export const PALETTES = {
  marron: MARRON_COLORS,
  sapin: SAPIN_COLORS,
  marine: MARINE_COLORS,
};

export type PaletteName = keyof typeof PALETTES;
