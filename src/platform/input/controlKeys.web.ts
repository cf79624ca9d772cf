const PRESSED_BY = {
  ' ': '[role="tab"], [role="checkbox"], [role="switch"], [role="radio"]',
  Enter: '[role="link"]:not([href])',
};

function press(event: KeyboardEvent): void {
  const { key, repeat, target } = event;
  if ((key !== ' ' && key !== 'Enter') || !(target instanceof HTMLElement)) return;
  if (!target.matches(PRESSED_BY[key])) return;
  event.preventDefault();
  if (!repeat) target.click();
}

/**
 * The space bar presses tabs and toggles, and Enter presses links, as people with a keyboard expect.
 * react-native-web does neither, and keeps Enter from whoever listens after it: this can go when it
 * no longer does.
 */
export const pressWithKeys = () => document.addEventListener('keydown', press, true);
