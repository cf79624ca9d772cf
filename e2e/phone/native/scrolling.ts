/*
 * Moves ScrollViews and tells React about it. Offsets live in the family, so they survive clones,
 * and placeOf subtracts them from the places of everything inside. Each movement ends in scrollTo,
 * which limits the offset and reports it later.
 */
import { frameOf, isSideways, placeOf, report, Urgency, type View } from './views';

export function scrollerOf(field: View): View | undefined {
  for (let up = field.family.parent; up?.view; up = up.parent) {
    if (up.view.kind === 'RCTScrollView' && !isSideways(up.view)) return up.view;
  }
}

/**
 * Content shorter than its view makes `most` negative; the outer max then keeps the offset at 0.
 */
const within = (value: number, most: number) => Math.max(0, Math.min(value, most));

export function scrollTo(view: View, x: number, y: number): void {
  const { width, height } = frameOf(view);
  const content = view.children.at(-1);
  const inner = content ? frameOf(content) : { width, height };
  const { family } = view;
  family.scroll = {
    x: within(x, inner.width - width),
    y: within(y, inner.height - height + family.room),
  };
  const details = {
    contentOffset: family.scroll,
    contentSize: { width: inner.width, height: inner.height },
    layoutMeasurement: { width, height },
    contentInset: { top: 0, left: 0, right: 0, bottom: 0 },
    zoomScale: 1,
  };
  setTimeout(() => report(view, 'topScroll', details, Urgency.continuous));
}

export function scrollBy(view: View, y: number): void {
  const { scroll } = view.family;
  scrollTo(view, scroll.x, scroll.y + y);
}

/** Android's ScrollView brings a field in sight by itself when it takes the focus. */
export function reveal(field: View): void {
  const scroller = scrollerOf(field);
  if (!scroller) return;
  const { y, height } = placeOf(field);
  const { y: top, height: room } = placeOf(scroller);
  const above = top - y;
  const below = y + height - top - room;
  // A field at y 700, 40 high, in a scroller at 100, 600 high, sticks out by 40 and scrolls by 40.
  // A field taller than the scroller is aligned at its top instead.
  if (below > 0 && above < 0) scrollBy(scroller, height > room ? -above : below);
  else if (above > 0 && below < 0) scrollBy(scroller, -above);
}
