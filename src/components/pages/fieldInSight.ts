import type { HostInstance, ScrollView } from 'react-native';

import { focusedField } from '../../platform/input/focusedField';

/** For the field's label, and for the toast that says what is wrong. */
const ROOM_ABOVE = 72;

/** React Native's types do not know this function of its `ScrollView`. */
type Scroller = ScrollView & { getInnerViewRef: () => HostInstance | null };

export function scrollToPlace(
  scroller: ScrollView | null,
  place: HostInstance,
  room = ROOM_ABOVE,
): void {
  const content = (scroller as Scroller | null)?.getInnerViewRef();
  if (!content) return;
  place.measureLayout(content, (_, y) => scroller?.scrollTo({ y: Math.max(0, y - room) }));
}

/** For `onLayout` of a page or sheet: an opening keyboard covers the fields in its lower half. */
export function keepFieldInSight(scroller: ScrollView | null): void {
  const field = focusedField();
  field?.measureInWindow((_x, top, _width, height) =>
    scroller?.getNativeScrollRef()?.measureInWindow((_left, pageTop, _pageWidth, pageHeight) => {
      if (top + height <= pageTop + pageHeight) return;
      // A small phone leaves a sheet little more than the field itself.
      scrollToPlace(scroller, field, Math.min(ROOM_ABOVE, Math.max(0, pageHeight - height)));
    }),
  );
}
