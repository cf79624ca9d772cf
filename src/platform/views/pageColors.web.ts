import type { Palette } from '../../theme/palettes';

/** Colours the page around the app, the browser's toolbar and the focus rings. */
export function colorPage({ bg, gold }: Palette): void {
  const { style } = document.documentElement;
  style.setProperty('--paper', bg);
  style.setProperty('--accent', gold);
  document.querySelector('meta[name="theme-color"]')?.setAttribute('content', bg);
  // public/index.html reads this before the app has loaded.
  try {
    localStorage.setItem('tezi_page_colors', `${bg} ${gold}`);
  } catch {
    // Storage may be blocked. The next start then uses the default colours.
  }
}
