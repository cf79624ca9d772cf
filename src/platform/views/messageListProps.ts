import type { ReactElement, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** How near to its top the list asks for older messages. */
export const OLDER_WITHIN = 50;

/** How near to its end whoever reads is taken along to new messages. */
export const NEWEST_WITHIN = 120;

export interface MessageListHandle {
  /** Until the list has been drawn again, as it was before the latest message. */
  isNearNewest: () => boolean;
  scrollToNewest: () => void;
  scrollToOldest: () => void;
  /** Brings a message to the middle. */
  scrollToMessage: (key: string) => void;
  /** For a message below which others appear: they must not push it away. */
  keepInView: (key: string) => void;
}

export interface MessageListProps<Message> {
  ref?: Ref<MessageListHandle>;
  /** The oldest first. */
  messages: Message[];
  keyOf: (message: Message) => string;
  renderMessage: (message: Message) => ReactElement;
  /** Above the oldest message. */
  top?: ReactElement;
  /** The member has scrolled near the top. */
  onOlderWanted?: () => void;
  onTopDistance?: (distance: number) => void;
  style?: StyleProp<ViewStyle>;
}
