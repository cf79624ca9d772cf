import type { Palette } from '../../theme/palettes';

/** Gives the page around the app, the browser's bar and the focus rings the palette's colours. */
export function colorPage({ bg, gold }: Palette): void {
  const { style } = document.documentElement;
  style.setProperty('--paper', bg);
  style.setProperty('--accent', gold);
  document.querySelector('meta[name="theme-color"]')?.setAttribute('content', bg);
  // The next start has them before the app is there: see public/index.html.
  try {
    localStorage.setItem('tezi_page_colors', `${bg} ${gold}`);
  } catch {
    // A browser that stores nothing starts in the first palette.
  }
}
