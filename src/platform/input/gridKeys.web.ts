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
  // Tab now leaves the grid from here, and comes back to here.
  (square as HTMLElement).tabIndex = -1;
  next.tabIndex = 0;
  next.focus();
}

/**
 * Arrow keys move the focus in a grid of buttons, whose children are columns. Give all buttons but one a
 * `tabIndex` of -1, so that Tab leaves the grid.
 */
export const gridKeys = { onKeyDown: walk } as ViewProps;
