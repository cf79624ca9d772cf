import type { StyleProp, ViewStyle } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { useWriteAboutBook, type Letter } from './useWriteAboutBook';

interface Props extends Letter {
  accessibilityLabel: string;
  style?: StyleProp<ViewStyle>;
}

/** Opens the conversation with a member, the beginning of a message about the book already typed. */
export function ContactButton({ accessibilityLabel, style, ...letter }: Props) {
  const write = useWriteAboutBook();
  return (
    <Button
      size="card"
      look="outline"
      icon="message-circle"
      label="Contacter"
      accessibilityLabel={accessibilityLabel}
      onPress={() => write(letter)}
      style={style}
    />
  );
}
