import { memo, useImperativeHandle, useRef, type CSSProperties, type ReactElement } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { FOLLOW_NEWEST_WITHIN, LOAD_OLDER_WITHIN, type MessageListProps } from './messageListProps';

interface RowProps {
  message: unknown;
  name: string;
  render: (message: never) => ReactElement;
}

const Row = memo(function Row({ message, name, render }: RowProps) {
  return <View id={name}>{render(message as never)}</View>;
});

/**
 * `column-reverse` makes the browser open on the newest message, and keeps the view still when older ones
 * load. The messages stay in order for the keyboard and screen readers.
 */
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
  const scroller = useRef<ScrollView>(null);
  const fromNewest = useRef(0);
  useImperativeHandle(ref, () => ({
    isNearNewest: () => fromNewest.current < FOLLOW_NEWEST_WITHIN,
    scrollToNewest: () => scroller.current?.scrollTo({ y: 0 }),
    scrollToOldest: () => scroller.current?.scrollTo({ y: -1e6 }),
    scrollToMessage: (key) =>
      document.getElementById(key)?.scrollIntoView({ block: 'center', behavior: 'smooth' }),
    keepInView: (key) => document.getElementById(key)?.scrollIntoView({ block: 'nearest' }),
  }));

  return (
    <ScrollView
      ref={scroller}
      scrollEventThrottle={100}
      onScroll={({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) => {
        fromNewest.current = -contentOffset.y;
        const distance = contentSize.height - layoutMeasurement.height + contentOffset.y;
        onTopDistance?.(distance);
        if (distance < LOAD_OLDER_WITHIN) onOlderWanted?.();
      }}
      style={[styles.fromEnd, style]}
    >
      {/* When older messages load, the browser must hold a message in place, not this header. */}
      <div style={unanchored}>{top}</div>
      {/* A plain block: in a flex box, browsers lay out every row again when one is added. */}
      <div>
        {messages.map((message) => (
          <Row
            key={keyOf(message)}
            name={keyOf(message)}
            message={message}
            render={renderMessage}
          />
        ))}
      </div>
    </ScrollView>
  );
}

const unanchored: CSSProperties = {
  display: 'flex',
  flexDirection: 'column',
  overflowAnchor: 'none',
};

const styles = StyleSheet.create({ fromEnd: { flexDirection: 'column-reverse' } });
