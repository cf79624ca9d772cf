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
 * Space presses tabs and toggles, Enter presses links. react-native-web does neither, and stops the event
 * before later listeners hear it. Can go when react-native-web does it.
 */
export const pressWithKeys = () => document.addEventListener('keydown', press, true);
