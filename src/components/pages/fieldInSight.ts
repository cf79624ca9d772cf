import type { FlatList, HostInstance, ScrollView } from 'react-native';

import { focusedField } from '../../platform/input/focusedField';
import { Spacing } from '../../theme/tokens';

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

const searchFields = new WeakSet<HostInstance>();

/** Results show beneath a search field, so the field moves to the top while somebody types. */
export const markSearchField = (field: HostInstance) => void searchFields.add(field);

/** For `onLayout` of a page or list: an opening keyboard covers the fields in its lower half. */
export function keepFieldInSight(scroller: ScrollView | null): void {
  const field = focusedField();
  field?.measureInWindow((_x, top, _width, height) =>
    scroller?.getNativeScrollRef()?.measureInWindow((_left, pageTop, _pageWidth, pageHeight) => {
      const isSearch = searchFields.has(field);
      if (isSearch ? top < pageTop : top + height <= pageTop + pageHeight) return;
      // On a small phone with its keyboard open, a sheet may be hardly taller than the field.
      const room = Math.min(ROOM_ABOVE, Math.max(0, pageHeight - height));
      scrollToPlace(scroller, field, isSearch ? Spacing.sm : room);
    }),
  );
}

export const keepListFieldInSight = (list: Pick<FlatList, 'getScrollResponder'> | null) =>
  keepFieldInSight((list?.getScrollResponder() ?? null) as ScrollView | null);
