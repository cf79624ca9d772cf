import type { ViewProps } from 'react-native';

function walk(event: KeyboardEvent): void {
  const square = event.target as Element;
  const column = square.parentElement;
  const row = Array.from(column?.children ?? []).indexOf(square);
  const next = {
    ArrowUp: square.previousElementSibling,
    ArrowDown: square.nextElementSibling,
    ArrowLeft: column?.previousElementSibling?.children[row],
    ArrowRight: column?.nextElementSibling?.children[row],
  }[event.key];
  if (!(next instanceof HTMLElement)) return;
  event.preventDefault();
  next.focus();
}

/**
 * For a grid of buttons in columns, all but one with a `tabIndex` of -1: the arrow keys go from one to
 * the next, and the browser brings it into view.
 */
export const gridKeys = { onKeyDown: walk } as ViewProps;
