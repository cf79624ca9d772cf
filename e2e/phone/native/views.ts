// The views that React has drawn. React Native never changes a view: it puts a clone in its place. What lasts from clone
// to clone belongs to the family.

export interface Frame {
  x: number;
  y: number;
  width: number;
  height: number;
}

export interface Props {
  [name: string]: unknown;
  accessibilityLabel?: string;
  placeholder?: string;
  text?: string;
}

export interface View {
  tag: number;
  /** React Native's name for it, such as "RCTText". */
  kind: string;
  props: Props;
  children: View[];
  /** React's own record of it, which events are reported to. */
  fiber: Fiber;
  family: Family;
}

export interface Family {
  /** The clone on the screen; none before it is drawn, and after it has gone. */
  view?: View;
  parent?: Family;
  frame?: Frame;
  /** How far a ScrollView is scrolled, and how much further it goes than its content. */
  scroll: { x: number; y: number };
  room: number;
  /** What the member typed. */
  text?: string;
  /** How often the member has typed. */
  typed: number;
  /** What the phone's bars cover of a safe area provider. */
  insets?: { top: number; bottom: number; left: number; right: number };
}

export interface Fiber {
  return?: Fiber;
  memoizedProps?: { value?: unknown };
  ref?: { current?: unknown };
}

const NOWHERE: Frame = { x: 0, y: 0, width: 0, height: 0 };

export const shown = { views: [] as View[], byTag: new Map<number, View>() };

export const isModal = (view: View) => view.kind.includes('ModalHostView');
export const isField = (view: View) => view.kind.includes('TextInput');
export const isText = (view: View) => view.kind === 'RCTText';

/** A ScrollView that moves sideways. Android has a kind of view for it, iPhones have not. */
export const isSideways = ({ kind, children }: View) =>
  kind === 'AndroidHorizontalScrollView' ||
  (kind === 'RCTScrollView' && children.some(({ props }) => props.flexDirection === 'row'));

export const textOf = (view: View): string =>
  view.kind === 'RCTRawText' ? (view.props.text ?? '') : view.children.map(textOf).join('');

export const frameOf = (view: View) => view.family.frame ?? NOWHERE;

/** Where a view stands in its window. */
export function placeOf(view: View): Frame {
  let { x, y, width, height } = frameOf(view);
  if (isModal(view)) return { x: 0, y: 0, width, height };
  for (let up = view.family.parent; up?.view && !isModal(up.view); up = up.parent) {
    const frame = frameOf(up.view);
    x += frame.x - up.scroll.x;
    y += frame.y - up.scroll.y;
  }
  return { x, y, width, height };
}

/** Goes through views and all that is in them, but leaves out what `visit` answers with false. */
export function walk(views: View[], visit: (view: View) => boolean | void): void {
  for (const view of views) if (visit(view) !== false) walk(view.children, visit);
}

// React asks how urgent the current event is.
export const Urgency = {
  discrete: 1,
  continuous: 4,
  usual: 16,
  idle: 0x20000000,
};
let urgency = Urgency.usual;
export const currentUrgency = () => urgency;

type Hear = (fiber: Fiber, event: string, details: object) => void;
let hear: Hear = () => undefined;
export const onEvent = (handler: Hear) => {
  hear = handler;
};

/** Tells React what happened to a view. */
export function report(
  { family, tag }: View,
  event: string,
  details: object = {},
  how = Urgency.discrete,
): void {
  if (!family.view) return;
  urgency = how;
  try {
    hear(family.view.fiber, event, {
      ...details,
      target: tag,
      timeStamp: performance.now(),
    });
  } catch (error) {
    host.fault(`${event}: ${(error as Error).stack}`);
  }
  urgency = Urgency.usual;
}

export const reportLater = (view: View, event: string, details?: object, afterMs = 0) =>
  void setTimeout(() => report(view, event, details), afterMs);
