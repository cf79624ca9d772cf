import type { HostInstance, ScrollView } from 'react-native';

import { focusedField } from '../../platform/input/focusedField';

/** For the field's label, and for the toast that says what is wrong. */
const ROOM_ABOVE = 72;

/** React Native's types do not know this function of its `ScrollView`. */
type Scroller = ScrollView & { getInnerViewRef: () => HostInstance | null };

export function scrollToPlace(scroller: ScrollView | null, place: HostInstance): void {
  const content = (scroller as Scroller | null)?.getInnerViewRef();
  if (!content) return;
  place.measureLayout(content, (_, y) => scroller?.scrollTo({ y: Math.max(0, y - ROOM_ABOVE) }));
}

/** For a page's `onLayout`: an opening keyboard covers the fields in its lower half. */
export function keepFieldInSight(scroller: ScrollView | null): void {
  const field = focusedField();
  field?.measureInWindow((_x, top, _width, height) =>
    scroller?.getNativeScrollRef()?.measureInWindow((_left, pageTop, _pageWidth, pageHeight) => {
      if (top + height > pageTop + pageHeight) scrollToPlace(scroller, field);
    }),
  );
}
