import type { StyleProp, ViewStyle } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { useWriteAboutBook, type Letter } from './useWriteAboutBook';

interface Props extends Letter {
  accessibilityLabel: string;
  style?: StyleProp<ViewStyle>;
}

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
