/*
 * Shrinks a text to as little as 70% to fit one line, unless the caller's props say otherwise.
 */
import { Text, type TextProps } from 'react-native';

export function OneLineText(props: TextProps) {
  return <Text numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.7} {...props} />;
}
