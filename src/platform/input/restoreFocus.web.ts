let page = '';
const places = new Map<string, HTMLElement>();

document.addEventListener('focusin', ({ target }) => {
  // When a dialog closes, the focus returns to the button that opened it.
  if (target instanceof Element && target.closest('[aria-modal="true"]')) return;
  // Focusing a text field would open a phone's on-screen keyboard.
  const isPlace =
    target instanceof HTMLElement && target.matches(':focus-visible:not(input, textarea)');
  if (isPlace) places.set(page, target);
  else places.delete(page);
});

export function restoreFocus(): void {
  if (document.activeElement === document.body) places.get(page)?.focus({ preventScroll: true });
}

export function restoreFocusOn(next = ''): void {
  page = next;
  places.forEach((place, key) => place.isConnected || places.delete(key));
  restoreFocus();
}
