import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, renderHook, waitFor } from '@testing-library/react-native';

import { PALETTES } from './palettes';
import { themedStyles } from './themedStyles';
import { ThemeProvider, useTheme } from './ThemeProvider';
import { Colors } from './tokens';

const KEY = 'tezi_theme_mode';

test.each([
  ['sapin', 'sapin', 'sapin'],
  ['dark', 'marine', 'marine'],
  ['pastel', 'marron', 'marron'],
  ['nonsense', 'marine', 'nonsense'],
])('the stored theme "%s" opens as %s', async (stored, mode, kept) => {
  await AsyncStorage.setItem(KEY, stored);
  const { result } = renderHook(useTheme, { wrapper: ThemeProvider });
  await waitFor(() => expect(result.current?.mode).toBe(mode));
  expect(await AsyncStorage.getItem(KEY)).toBe(kept);
});

test('another theme reaches the style sheets at once, and the phone keeps it', async () => {
  const styles = themedStyles(() => ({ title: { color: Colors.gold } }));
  const { result } = renderHook(useTheme, { wrapper: ThemeProvider });
  await waitFor(() => expect(result.current).toBeTruthy());
  await act(() => result.current.setMode('dark' as never));
  expect(result.current.mode).toBe('marine');
  await act(() => result.current.setMode('marron'));
  expect(styles.title.color).toBe(PALETTES.marron.gold);
  expect(await AsyncStorage.getItem(KEY)).toBe('marron');
});
