let page = '';
/** What had the keyboard last on each page. */
const places = new Map<string, HTMLElement>();

document.addEventListener('focusin', ({ target }) => {
  // What lies over the page goes, and the keyboard comes back to what opened it.
  if (target instanceof Element && target.closest('[aria-modal="true"]')) return;
  // A text field would open the keyboard of a phone's browser.
  const isPlace =
    target instanceof HTMLElement && target.matches(':focus-visible:not(input, textarea)');
  if (isPlace) places.set(page, target);
  else places.delete(page);
});

/** Where the keyboard was, when what had it since is gone. */
export function takeUpKeyboardPlace(): void {
  if (document.activeElement === document.body) places.get(page)?.focus({ preventScroll: true });
}

/** Whoever comes back to a page by the keyboard goes on where they left it. */
export function keepKeyboardPlace(next = ''): void {
  page = next;
  places.forEach((place, key) => place.isConnected || places.delete(key));
  takeUpKeyboardPlace();
}
