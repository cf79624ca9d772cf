// The windows of an iPhone. React Native shows each Modal in a view controller of its own, and iOS has its rules for these:
// - A controller shows one other at the most. A second one is refused, and React Native never tries again.
// - Closing a controller that shows another one closes only the other one. The first stays over the whole app, empty,
//   and takes every touch until the app is killed.
// The gallery, the camera and the share sheet follow the same rules. Refused and stuck windows are faults.
import { reportLater, shown, type Family, type View } from './views';
import { modalsIn, staysOpen, titleOf, type Windows } from './windows';

interface Window {
  name: string;
  /** The windows directly over and under this one. */
  over?: Window;
  under?: Window;
  isUp?: boolean;
  isClosing?: boolean;
  /** React Native has asked for the window. It does not hear whether iOS has refused. */
  isAskedFor?: boolean;
}

const SLIDE_MS = 500;
const FADE_MS = 350;
const SYSTEM_MS = 400;
const app: Window = { name: 'the app', isUp: true };
const windowOfModal = new Map<Family, Window>();

const msOf = ({ props }: View) =>
  props.animationType === 'slide' ? SLIDE_MS : props.animationType === 'fade' ? FADE_MS : 0;

function windowOf(family?: Family): Window {
  for (let up = family; up; up = up.parent) {
    const window = windowOfModal.get(up);
    if (window) return window;
  }
  return app;
}

function open(window: Window, under: Window): boolean {
  const { over } = under;
  const why = over
    ? `${over.isClosing ? 'is still closing' : 'already shows'} ${over.name}`
    : under.isClosing
      ? 'is closing'
      : !under.isUp && 'is not on the screen';
  if (why) {
    host.fault(`window refused: ${window.name} over ${under.name}, which ${why}`);
    return false;
  }
  Object.assign(window, { under, isUp: true });
  under.over = window;
  return true;
}

/** Takes away a window, and with it all that stand over it. */
function remove(window: Window, ms: number, onClosed?: () => void): void {
  window.isClosing = true;
  const end = () => {
    if (window.under?.over === window) window.under.over = undefined;
    for (let one: Window | undefined = window; one;) {
      const next: Window | undefined = one.over;
      Object.assign(one, {
        under: undefined,
        over: undefined,
        isUp: false,
        isClosing: false,
      });
      one = next;
    }
    if (onClosed) setTimeout(onClosed);
  };
  if (ms) setTimeout(end, ms);
  else end();
}

function close(window: Window, ms: number, onClosed: () => void): void {
  const { over } = window;
  if (over) {
    const what = over.isClosing ? 'was still closing' : 'showed';
    host.fault(
      `window stuck: ${window.name} stays over the app, empty; it was closed while it ${what} ${over.name}`,
    );
    if (over.isClosing) setTimeout(onClosed, ms);
    else remove(over, ms, onClosed);
  } else if (window.under && !window.isClosing) remove(window, ms, onClosed);
}

function show(modal: View): void {
  const { family } = modal;
  const under = windowOf(family.parent);
  const window = windowOfModal.get(family) ?? { name: titleOf(modal) };
  windowOfModal.set(family, window);
  if (window.isAskedFor || !under.isUp) return;
  window.isAskedFor = true;
  if (open(window, under)) reportLater(modal, 'topShow', {}, msOf(modal));
}

function hide(modal: View): void {
  const window = windowOfModal.get(modal.family);
  if (!window?.isAskedFor) return;
  window.isAskedFor = false;
  close(window, msOf(modal), () => reportLater(modal, 'topDismiss'));
}

const depthOf = ({ parent }: Family): number => (parent ? 1 + depthOf(parent) : 0);

/**
 * React Native changes views from the top of the tree down; at each level first what lay in a
 * removed view, the innermost first, then changed views, then the removed ones.
 */
function placeInOrder({ family, tag }: View): number[] {
  if (shown.byTag.has(tag)) return [depthOf(family), 1, 0];
  let removed = family;
  for (let up = family.parent; up?.view; up = up.parent) {
    if (!shown.byTag.has(up.view.tag)) removed = up;
  }
  return [depthOf(removed), removed === family ? 2 : 0, -depthOf(family)];
}

const isWanted = ({ props }: View) => props.visible !== false;

export const iphoneWindows: Windows = {
  /** Closes windows before it opens others, as React Native does. */
  update(before) {
    const closing = modalsIn(before)
      .map((modal) => shown.byTag.get(modal.tag) ?? modal)
      .filter((modal) => !shown.byTag.has(modal.tag) || !isWanted(modal))
      .map((modal) => ({ modal, order: placeInOrder(modal) }))
      .sort(({ order: a }, { order: b }) => a[0]! - b[0]! || a[1]! - b[1]! || a[2]! - b[2]!);
    for (const { modal } of closing) hide(modal);
    const opening = modalsIn(shown.views).filter(isWanted);
    for (const modal of opening.sort((a, b) => depthOf(a.family) - depthOf(b.family))) show(modal);
  },
  isUp: ({ family }) => !!windowOf(family).isUp,
  coverOf({ family }) {
    const window = windowOf(family);
    return window.isUp ? window.over?.name : 'its own window, which is not on the screen';
  },
  /** `answer` is never called when the window is refused, or closed with the one under it. */
  openSystem(name, answer) {
    const window: Window = { name: `the ${name}` };
    let top = app;
    while (top.over && !top.over.isClosing) top = top.over;
    if (!open(window, top)) return;
    setTimeout(() => {
      if (!window.isUp || window.isClosing) return;
      const isShared = name === 'share sheet';
      remove(window, SYSTEM_MS, isShared ? answer : undefined);
      // Gallery and camera hand over the picture as soon as it is read, while they are still closing.
      if (!isShared) setTimeout(answer, 20);
    }, staysOpen[name]);
  },
};
