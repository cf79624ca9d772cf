const CONTROLS = '[role="tab"], [role="checkbox"], [role="switch"], [role="radio"]';

/**
 * The space bar presses tabs and toggles, as people with a keyboard expect. react-native-web has it
 * press buttons only: this can go when it no longer does.
 */
export function pressWithSpaceKey(): void {
  document.addEventListener('keydown', (event) => {
    const { key, repeat, target } = event;
    if (key !== ' ' || !(target instanceof HTMLElement) || !target.matches(CONTROLS)) return;
    event.preventDefault();
    if (!repeat) target.click();
  });
}
