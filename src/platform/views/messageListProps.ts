import type { ReactElement, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export const LOAD_OLDER_WITHIN = 50;

export const FOLLOW_NEWEST_WITHIN = 120;

export interface MessageListHandle {
  /** Right after a new message, tells whether the member was near the end before it came. */
  isNearNewest: () => boolean;
  scrollToNewest: () => void;
  scrollToOldest: () => void;
  scrollToMessage: (key: string) => void;
  keepInView: (key: string) => void;
}

export interface MessageListProps<Message> {
  ref?: Ref<MessageListHandle>;
  /** Oldest first. */
  messages: Message[];
  keyOf: (message: Message) => string;
  renderMessage: (message: Message) => ReactElement;
  top?: ReactElement;
  onOlderWanted?: () => void;
  onTopDistance?: (distance: number) => void;
  style?: StyleProp<ViewStyle>;
}
