import AsyncStorage from '@react-native-async-storage/async-storage';
import { createContext, useContext, useEffect, useState, type ReactNode } from 'react';

import { PALETTES, type Palette, type PaletteName } from './palettes';
import { Radius, Spacing, Typography, _setActiveTheme, adaptiveShadow } from './tokens';

const KEY = 'tezi_theme_mode';
const LONGEST_WAIT_MS = 3000;

type ThemeMode = PaletteName | 'system';

const MODES: ThemeMode[] = ['marron', 'sapin', 'marine', 'system'];
const FORMER_MODES: Record<string, ThemeMode> = {
  light: 'sapin',
  dark: 'marine',
  pastel: 'marron',
  'sapin-dark': 'sapin',
};

interface Theme {
  mode: ThemeMode;
  setMode: (mode: ThemeMode) => Promise<void>;
  colors: Palette;
  isMarron: boolean;
  isSapin: boolean;
  isMarine: boolean;
  isPastel: boolean;
  isDark: boolean;
  isSapinDark: boolean;
  typography: typeof Typography;
  spacing: typeof Spacing;
  radius: typeof Radius;
  shadow: ReturnType<typeof adaptiveShadow>;
}

const ThemeContext = createContext<Theme | null>(null);

export function useTheme(): Theme {
  const theme = useContext(ThemeContext);
  if (!theme) throw new Error('useTheme() doit etre utilise dans <ThemeProvider>');
  return theme;
}

const paletteOf = (mode: ThemeMode): PaletteName => (mode === 'system' ? 'marine' : mode);
const isMode = (text: string): text is ThemeMode => (MODES as string[]).includes(text);
const store = (mode: ThemeMode) => AsyncStorage.setItem(KEY, mode).catch(() => undefined);

async function readStoredMode(): Promise<ThemeMode | null> {
  const stored = await AsyncStorage.getItem(KEY).catch(() => null);
  if (!stored) return null;
  const former = FORMER_MODES[stored];
  if (former) void store(former);
  const mode = former ?? stored;
  return isMode(mode) ? mode : null;
}

/** Not inside the component: React Compiler would keep the shadows of the first palette. */
function themeOf(mode: ThemeMode, setMode: Theme['setMode']): Theme {
  const name = paletteOf(mode);
  return {
    mode,
    setMode,
    colors: PALETTES[name],
    isMarron: name === 'marron',
    isSapin: name === 'sapin',
    isMarine: name === 'marine',
    isPastel: name === 'marron',
    isDark: false,
    isSapinDark: false,
    typography: Typography,
    spacing: Spacing,
    radius: Radius,
    shadow: adaptiveShadow(),
  };
}

export function ThemeProvider({ children }: { children: ReactNode }) {
  const [mode, setMode] = useState<ThemeMode>('marine');
  const [ready, setReady] = useState(false);

  useEffect(() => {
    const timer = setTimeout(() => setReady(true), LONGEST_WAIT_MS);
    void readStoredMode().then((stored) => {
      if (stored) setMode(stored);
      setReady(true);
    });
    return () => clearTimeout(timer);
  }, []);

  const changeMode = async (next: ThemeMode) => {
    if (!isMode(next)) return;
    setMode(next);
    await store(next);
  };

  // During rendering, not in an effect: the children below read their styles right after this.
  _setActiveTheme(paletteOf(mode));
  return <ThemeContext value={themeOf(mode, changeMode)}>{ready ? children : null}</ThemeContext>;
}
