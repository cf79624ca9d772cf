const PRESSED_BY = {
  ' ': '[role="tab"], [role="checkbox"], [role="switch"], [role="radio"]',
  Enter: '[role="link"]:not([href])',
};

/**
 * The space bar presses tabs and toggles, and Enter presses links, as people with a keyboard expect.
 * react-native-web leaves these out: this can go when it no longer does.
 */
export function pressWithKeys(): void {
  document.addEventListener('keydown', (event) => {
    const { key, repeat, target } = event;
    if ((key !== ' ' && key !== 'Enter') || !(target instanceof HTMLElement)) return;
    if (!target.matches(PRESSED_BY[key])) return;
    event.preventDefault();
    if (!repeat) target.click();
  });
}
