// What React's renderer calls ("Fabric"): it makes views, hands over finished trees, and measures.
import { blur, focus, followFields } from './fields';
import { platform } from './platform';
import { scrollTo } from './scrolling';
import {
  currentUrgency,
  frameOf,
  isField,
  onEvent,
  placeOf,
  report,
  reportLater,
  shown,
  Urgency,
  type Family,
  type Fiber,
  type Frame,
  type Props,
  type View,
} from './views';

const sameFrame = (a: Frame, b: Frame) =>
  a.x === b.x && a.y === b.y && a.width === b.width && a.height === b.height;

/** React passes null for a prop that a view loses. */
const merged = (old: Props, changes: Props | null) =>
  Object.fromEntries(Object.entries({ ...old, ...changes }).filter(([, value]) => value != null));

/** Lays the page out, and tells React what has moved. */
export function place(): void {
  // Holds each view whose height changed, with its old height. It goes to followFields only after
  // the loop has stored all frames, because placeOf adds up the frames of a view's ancestors and
  // would mix old and new ones halfway through.
  const resized: [View, number][] = [];
  for (const [view, frame] of host.place(shown.views)) {
    const old = view.family.frame;
    view.family.frame = frame;
    // A view without an old frame gets past this check, so its first layout is reported even when
    // it is empty.
    if (old && sameFrame(old, frame)) continue;
    if (old && old.height !== frame.height) resized.push([view, old.height]);
    if (view.props.onLayout) reportLater(view, 'topLayout', { layout: frame });
  }
  followFields(resized);
  for (const view of shown.byTag.values()) {
    if (view.kind === 'RNCSafeAreaProvider') tellInsets(view);
  }
}

/** Tells a safe area provider how much of it the phone's bars cover. */
function tellInsets(view: View): void {
  const frame = placeOf(view);
  const { top, bottom } = host.insets;
  // The gap between the provider's lower edge and the screen's. On a screen 844 high with bars of
  // 47 and 34, a provider at y 0 and 844 high gets 47 and 34. One at y 100 and 644 high leaves a
  // gap of 100, so both its insets are 0.
  const below = host.screen.height - frame.y - frame.height;
  const insets = {
    top: Math.max(top - frame.y, 0),
    bottom: Math.max(bottom - below, 0),
    left: 0,
    right: 0,
  };
  const old = view.family.insets;
  // Ends the loop that place and tellInsets form: the second round finds the same insets and
  // stops.
  if (frame.height === 0 || (old?.top === insets.top && old.bottom === insets.bottom)) return;
  // Stored before the timer fires, so that another place() in between doesn't report the same
  // insets twice.
  view.family.insets = insets;
  setTimeout(() => {
    report(view, 'topInsetsChange', { insets, frame });
    place();
  });
}

/** What the phone's own views report once they stand on the screen. */
function appear(view: View): void {
  if (view.kind === 'RNSScreen') {
    reportLater(view, 'topWillAppear');
    reportLater(view, 'topAppear', {}, 350);
    reportLater(view, 'topFinishTransitioning', {}, 350);
  }
  if (view.kind.endsWith('ExpoImage')) {
    reportLater(view, 'topLoad', { cacheType: 'none', source: { width: 300, height: 400 } }, 30);
  }
  if (isField(view) && view.props.autoFocus) setTimeout(() => focus(view), 50);
}

/**
 * A tag survives cloning, so comparing tags tells a removed view from one that was merely
 * replaced. The windows are updated when `shown` already has the new trees, but the families of
 * removed views still point to their last clone. Clearing `family.view` afterwards silences their
 * pending timers, since report ignores a family without a view.
 */
function show(views: View[]): void {
  const before = shown.views;
  const old = new Map(shown.byTag);
  shown.views = views;
  shown.byTag.clear();
  const enter = (view: View, parent?: Family) => {
    view.family.parent = parent;
    view.family.view = view;
    shown.byTag.set(view.tag, view);
    for (const child of view.children) enter(child, view.family);
  };
  for (const view of views) enter(view);
  const gone = [...old.values()].filter(({ tag }) => !shown.byTag.has(tag));
  platform.windows.update(before);
  for (const { family } of gone) family.view = undefined;
  place();
  // Runs after place(), so new views already have their frames. Clones of older views have known
  // tags and don't appear again.
  for (const view of shown.byTag.values()) if (!old.has(view.tag)) appear(view);
}

const commands: { [name: string]: (view: View, args: unknown[]) => void } = {
  focus,
  blur,
  // A text that is no string, such as null, leaves what the field holds.
  setTextAndSelection: ({ family }, [, text]) => {
    if (typeof text === 'string') family.text = text;
  },
  scrollTo: (view, [x, y]) => scrollTo(view, x as number, y as number),
  // scrollTo cuts Infinity down to the furthest offset: 400 for content of 1000 in a view of 600
  // without extra room.
  scrollToEnd: (view) => scrollTo(view, 0, Infinity),
};

/**
 * The copy is shallow: a clone shares its family with the original, and its children array too
 * unless `changes` brings another.
 */
const copy = (view: View, changes: Partial<View>): View => ({ ...view, ...changes });
/**
 * React may hold an older clone, so the action gets the one now on the screen, or doesn't happen
 * if there is none.
 */
const onScreen = ({ family }: View, act: (view: View) => void) => family.view && act(family.view);

export const renderer = {
  // The only place where a family is made; clones carry it on, and with it scroll offset, frame
  // and typed text.
  createNode: (tag: number, kind: string, _root: number, props: Props, fiber: Fiber): View => ({
    tag,
    kind,
    props: merged({}, props),
    children: [],
    fiber,
    family: { scroll: { x: 0, y: 0 }, room: 0, typed: 0 },
  }),
  // The array is copied because appendChild pushes into it, which would otherwise change the
  // caller's list.
  cloneNodeWithNewChildren: (view: View, children: View[] = []) =>
    copy(view, { children: [...children] }),
  cloneNodeWithNewProps: (view: View, props: Props) =>
    copy(view, { props: merged(view.props, props) }),
  cloneNodeWithNewChildrenAndProps: (view: View, props: Props) =>
    copy(view, { props: merged(view.props, props), children: [] }),
  appendChild: (parent: View, child: View) => void parent.children.push(child),
  createChildSet: () => [],
  appendChildToSet: (set: View[], child: View) => void set.push(child),
  completeRoot: (_root: number, views: View[]) => show(views),
  registerEventHandler: onEvent,
  dispatchCommand: (view: View, name: string, args: unknown[] = []) =>
    onScreen(view, (now) => {
      if (commands[name]) commands[name](now, args);
      else host.unfaked(`${view.kind}.${name}`);
    }),
  setIsJSResponder: () => undefined,
  sendAccessibilityEvent: () => undefined,
  unstable_getCurrentEventPriority: currentUrgency,
  unstable_DefaultEventPriority: Urgency.usual,
  unstable_DiscreteEventPriority: Urgency.discrete,
  unstable_ContinuousEventPriority: Urgency.continuous,
  unstable_IdleEventPriority: Urgency.idle,
};

type Tell = (...numbers: number[]) => void;

/** Behind the refs of views, which look like elements of a browser. */
export const elements = {
  linkRootNode: () => ({ isRoot: true }),
  getParentNode: ({ family }: View) => family.parent?.view?.fiber ?? null,
  isConnected: ({ family }: View) => !!family.view,
  // Tells the place within the parent first, then the place in the window. The numbers are taken
  // now, though `tell` runs later.
  measure: (view: View, tell: Tell) => {
    const { x, y, width, height } = frameOf(view);
    const inWindow = placeOf(view);
    setTimeout(() => tell(x, y, width, height, inWindow.x, inWindow.y));
  },
  measureInWindow: (view: View, tell: Tell) => {
    const { x, y, width, height } = placeOf(view);
    setTimeout(() => tell(x, y, width, height));
  },
  // Subtracts two places in the window, so neither view needs to be an ancestor of the other.
  measureLayout: (view: View, from: View, _fail: () => void, tell: Tell) => {
    const { x, y, width, height } = placeOf(view);
    const start = placeOf(from);
    setTimeout(() => tell(x - start.x, y - start.y, width, height));
  },
  setNativeProps: (view: View, changes: Props) =>
    onScreen(view, (now) => {
      // Changes the shown clone in place, without a new tree from React. Text also goes to the
      // family, where it outlasts this clone.
      now.props = merged(now.props, changes);
      if (typeof changes.text === 'string') now.family.text = changes.text;
    }),
};
