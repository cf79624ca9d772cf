// What the member does with the phone, and sees on it.
import { tellApp } from './device';
import { bottomOf, makeRoomFor, textIn, type } from './fields';
import { platform } from './platform';
import { scrollBy, scrollerOf } from './scrolling';
import {
  isField,
  isModal,
  isSideways,
  isText,
  placeOf,
  report,
  shown,
  textOf,
  walk,
  type Fiber,
  type View,
} from './views';

const { insets, screen } = host;
const { windows } = platform;
const TOUCH_MS = 60;

/** A text, label or placeholder: the whole of it, or what a pattern finds. */
export type Words = string | RegExp;

const isHidden = (view: View) =>
  (isModal(view) && !windows.isUp(view)) ||
  view.props.display === 'none' ||
  (view.kind === 'RNSScreen' && view.props.activityState === 0);

const see = (views: View[], visit: (view: View) => boolean | void) =>
  walk(views, (view) => !isHidden(view) && visit(view));

/** The page that the member sees: React Navigation keeps those behind it drawn. */
export function pageInFront(): View[] {
  let front: View | undefined;
  see(shown.views, (view) => {
    if (isModal(view) || (view.kind === 'RNSScreen' && !(front && isModal(front)))) front = view;
  });
  return front ? [front] : shown.views;
}

const wordsOf = (view: View) =>
  [
    view.props.accessibilityLabel,
    view.props.placeholder,
    isText(view) ? textOf(view) : undefined,
  ].filter((words) => words !== undefined);

export function find(words: Words): View[] {
  const found: View[] = [];
  const fits = (text: string) => (typeof words === 'string' ? text === words : words.test(text));
  see(shown.views, (view) => {
    if (wordsOf(view).some(fits)) found.push(view);
  });
  return found;
}

export function texts(): string[] {
  const found: string[] = [];
  see(pageInFront(), (view) => {
    if (isText(view)) found.push(textOf(view));
    else if (isField(view)) found.push(`[${textIn(view) || view.props.placeholder}]`);
    return !isText(view);
  });
  return found;
}

/** Texts and buttons that reach out of the screen or of what clips them, or stand under the phone's own bar. */
export function cutOff(): string[] {
  const found: string[] = [];
  const look = (view: View, edge: number, top: number) => {
    if (isHidden(view)) return;
    const { x, y, width, height } = placeOf(view);
    const words = isText(view) ? textOf(view).trim() : view.props.accessibilityLabel;
    if (words && width > 0 && x + width > edge + 1) {
      found.push(`${Math.round(x + width - edge)} points too wide: "${words}"`);
    }
    if (words && height > 0 && y < top - 1) found.push(`under the phone's own bar: "${words}"`);
    if (isText(view)) {
      if (words && (width < 1 || height < 1)) found.push(`no room for "${words}"`);
      return;
    }
    const isClipped = view.props.overflow === 'hidden' || view.props.overflow === 'scroll';
    const inner = isSideways(view) ? Infinity : isClipped ? Math.min(edge, x + width) : edge;
    const isScrolled = view.props.overflow === 'scroll';
    for (const child of view.children) look(child, inner, isScrolled ? -Infinity : top);
  };
  for (const view of pageInFront()) look(view, screen.width, insets.top);
  return found;
}

/** Touches the middle of the view with these words. False while no such view can be touched. */
export function press(words: Words): boolean {
  const view = find(words).findLast((one) => !windows.coverOf(one));
  if (!view) return false;
  const { x, y, width, height } = placeOf(view);
  const touch = () => ({
    identifier: 0,
    target: view.tag,
    pageX: x + width / 2,
    pageY: y + height / 2,
    locationX: 1,
    locationY: 1,
    timestamp: performance.now(),
  });
  const start = touch();
  report(view, 'topTouchStart', {
    touches: [start],
    changedTouches: [start],
    ...start,
  });
  setTimeout(() => {
    const end = touch();
    report(view, 'topTouchEnd', { touches: [], changedTouches: [end], ...end });
  }, TOUCH_MS);
  return true;
}

export function write(words: Words, text: string): boolean {
  const field = find(words).findLast(isField);
  if (field) type(field, text);
  return !!field;
}

export function fields(): View[] {
  const found: View[] = [];
  see(pageInFront(), (view) => void (isField(view) && found.push(view)));
  return found;
}

/** Scrolls until a field is just in sight, at the lower end, where the keyboard will come. */
export function scrollInSight(field: View): void {
  const scroller = scrollerOf(field);
  if (!scroller) return;
  const { y, height } = placeOf(scroller);
  scrollBy(scroller, bottomOf(field) - Math.min(y + height, screen.height));
}

/** A keyboard of this height opens; 0 closes it. */
export function setKeyboard(height: number): void {
  const { width, height: bottom } = screen;
  const details = {
    duration: 0,
    easing: 'keyboard',
    startCoordinates: { screenX: 0, screenY: bottom, width, height },
    endCoordinates: { screenX: 0, screenY: bottom - height, width, height },
  };
  for (const [event, afterMs] of platform.keyboardEvents(height > 0)) {
    setTimeout(() => tellApp(event, details), afterMs);
  }
  makeRoomFor(height);
}

interface Navigator {
  navigate(route: string, params?: object): void;
  goBack(): void;
  canGoBack(): boolean;
  getRootState(): { routeNames: string[] } | undefined;
  getCurrentRoute(): { name: string; params?: object } | undefined;
}

const isNavigator = (value: unknown): value is Navigator =>
  !!value && typeof value === 'object' && 'navigate' in value && 'getRootState' in value;

/** The app's own navigator, found among what React has drawn. */
export function navigator(): Navigator | undefined {
  for (const { fiber } of shown.byTag.values()) {
    for (let up: Fiber | undefined = fiber; up; up = up.return) {
      const found = [up.memoizedProps?.value, up.ref?.current].find(isNavigator);
      if (found) return found;
    }
  }
}

/**
 * Android's Back, which an open Modal takes. An iPhone has none: there it is the swipe from the
 * edge, which leaves a page.
 */
export function back(): void {
  const [front] = pageInFront();
  if (host.os === 'ios') {
    if (navigator()?.canGoBack()) navigator()!.goBack();
  } else if (front && isModal(front)) report(front, 'topRequestClose');
  else tellApp('hardwareBackPress');
}
