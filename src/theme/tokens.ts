import { MARINE_COLORS, PALETTES, type Palette, type PaletteName } from './palettes';

declare global {
  var __TEZI_THEME__: PaletteName | undefined;
}

globalThis.__TEZI_THEME__ ??= 'marine';

function activePalette(): Palette {
  return PALETTES[globalThis.__TEZI_THEME__ ?? 'marine'] ?? MARINE_COLORS;
}

/** Each read gives the current palette's colour. */
export const Colors: Readonly<Palette> = Object.defineProperties(
  {} as Palette,
  Object.fromEntries(
    (Object.keys(MARINE_COLORS) as (keyof Palette)[]).map((key) => [
      key,
      { enumerable: true, get: () => activePalette()[key] },
    ]),
  ),
);

export const Typography = {
  serif: 'PlayfairDisplay_700Bold',
  serifRegular: 'PlayfairDisplay_400Regular',
  sans: 'Inter_400Regular',
  sansMedium: 'Inter_500Medium',
  sansBold: 'Inter_700Bold',
  fontSize: { xs: 11, sm: 13, base: 15, md: 17, lg: 20, xl: 24, xxl: 32 },
  lineHeight: { tight: 1.2, normal: 1.45, relaxed: 1.6 },
  fontWeight: { regular: '400', medium: '500', bold: '700' },
} as const;

export const Spacing = { xs: 4, sm: 8, md: 16, lg: 24, xl: 32, xxl: 48 } as const;

/** Width of pages, sheets and dialogs in a wide browser window. */
export const PHONE_WIDTH = 480;

export const Radius = { sm: 8, md: 12, lg: 16, xl: 20, full: 999 } as const;

const shadow = (color: string, y: number, opacity: number, blur: number, elevation: number) => ({
  shadowColor: color,
  shadowOffset: { width: 0, height: y },
  shadowOpacity: opacity,
  shadowRadius: blur,
  elevation,
});

export const Shadow = {
  card: shadow('#000', 4, 0.12, 8, 4),
  gold: shadow('#1A4D3A', 4, 0.2, 12, 6),
};

export function adaptiveShadow() {
  return {
    card: shadow('#8B9BB4', 2, 0.1, 4, 3),
    gold: shadow(activePalette().gold, 4, 0.15, 12, 4),
  };
}

const rebuilders = new Set<() => void>();

export function _registerStyleRebuilder(rebuild: () => void): () => void {
  rebuilders.add(rebuild);
  return () => {
    rebuilders.delete(rebuild);
  };
}

export function _setActiveTheme(name: PaletteName): void {
  globalThis.__TEZI_THEME__ = name;
  for (const rebuild of rebuilders) {
    try {
      rebuild();
    } catch {
      // One broken style sheet keeps its old colours; the others still change.
    }
  }
}

export const frame = () => ({
  borderWidth: 1,
  borderColor: Colors.borderFaint,
  borderRadius: Radius.md,
  backgroundColor: Colors.bgCard,
});
