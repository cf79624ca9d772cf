import { useImperativeHandle, useRef } from 'react';
import { FlatList } from 'react-native';

import { FOLLOW_NEWEST_WITHIN, LOAD_OLDER_WITHIN, type MessageListProps } from './messageListProps';

/** An inverted list, so that it opens on the newest message without a jump. */
export function MessageList<Message>({
  ref,
  messages,
  keyOf,
  renderMessage,
  top,
  onOlderWanted,
  onTopDistance,
  style,
}: MessageListProps<Message>) {
  const list = useRef<FlatList<Message>>(null);
  const oldest = messages.length - 1;
  const scrollToRow = (index: number) =>
    list.current?.scrollToIndex({ index, viewPosition: index === oldest ? 1 : 0.5 });
  const scrollToMessage = (key: string) => {
    const index = messages.findIndex((message) => keyOf(message) === key);
    if (index >= 0) scrollToRow(oldest - index);
  };
  const fromNewest = useRef(0);
  useImperativeHandle(ref, () => ({
    isNearNewest: () => fromNewest.current < FOLLOW_NEWEST_WITHIN,
    scrollToNewest: () => list.current?.scrollToOffset({ offset: 0 }),
    // `scrollToEnd` goes no further than the rows drawn so far.
    scrollToOldest: () => {
      if (oldest >= 0) scrollToRow(oldest);
    },
    scrollToMessage,
    keepInView: scrollToMessage,
  }));

  return (
    <FlatList
      ref={list}
      inverted
      data={[...messages].reverse()}
      keyExtractor={keyOf}
      renderItem={({ item }) => renderMessage(item)}
      ListFooterComponent={top}
      // New messages must not move the older ones that the member is reading.
      maintainVisibleContentPosition={{ minIndexForVisible: 0, autoscrollToTopThreshold: 100 }}
      initialNumToRender={8}
      maxToRenderPerBatch={8}
      windowSize={10}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={100}
      onScroll={({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) => {
        fromNewest.current = contentOffset.y;
        const distance = contentSize.height - layoutMeasurement.height - contentOffset.y;
        onTopDistance?.(distance);
        // While the list is still being drawn, its top seems near.
        if (contentOffset.y > 0 && distance < LOAD_OLDER_WITHIN) onOlderWanted?.();
      }}
      onScrollToIndexFailed={({ index, averageItemLength }) => {
        list.current?.scrollToOffset({ offset: averageItemLength * index });
        setTimeout(() => scrollToRow(index), 100);
      }}
      style={style}
    />
  );
}
