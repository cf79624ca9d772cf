// The field that is written in, and the keyboard.
import { reveal, scrollBy, scrollerOf } from './scrolling';
import { isSideways, placeOf, reportLater, shown, type View } from './views';

let focused: View | undefined;

export function focus(field: View): void {
  if (focused?.tag === field.tag) return;
  if (focused) blur(focused);
  focused = field;
  if (host.os === 'android') reveal(field);
  reportLater(field, 'topFocus');
}

export function blur(field: View): void {
  if (focused?.tag !== field.tag) return;
  focused = undefined;
  reportLater(field, 'topEndEditing', { text: textIn(field) });
  reportLater(field, 'topBlur');
}

export const textIn = ({ family, props }: View) => family.text ?? props.text ?? '';

export function type(field: View, text: string): void {
  focus(field);
  field.family.text = text;
  field.family.typed += 1;
  reportLater(field, 'topChange', { text, eventCount: field.family.typed }, 20);
}

/** The part of a field that must be in sight ends here: of a tall one, that is the first lines. */
export function bottomOf(field: View): number {
  const { y, height } = placeOf(field);
  return y + Math.min(height, 60);
}

/** Android's ScrollView keeps the field in sight also when its own height changes. */
export function followFields(resized: [View, number][]): void {
  if (host.os !== 'android' || !focused?.family.view) return;
  const scroller = scrollerOf(focused);
  const [, oldHeight] = resized.find(([{ tag }]) => tag === scroller?.tag) ?? [];
  if (!scroller || oldHeight === undefined) return;
  const { y, height } = placeOf(focused);
  const { y: top } = placeOf(scroller);
  const wasInSight = y + height >= top && y <= top + oldHeight;
  if (wasInSight) reveal(focused);
}

/** On an iPhone, only some ScrollViews make room for the keyboard: they can be scrolled further, by what it covers. */
export function makeRoomFor(keyboard: number): void {
  if (host.os !== 'ios') return;
  const top = host.screen.height - keyboard;
  for (const view of shown.byTag.values()) {
    if (!view.props.automaticallyAdjustKeyboardInsets || isSideways(view)) continue;
    const { y, height } = placeOf(view);
    view.family.room = Math.max(0, y + height - top);
    const isAround = focused && scrollerOf(focused)?.tag === view.tag;
    scrollBy(view, isAround ? Math.max(0, bottomOf(focused!) - top) : 0);
  }
}
