import { Text, type TextProps } from 'react-native';

/** A text on one line, made smaller where it would be cut. */
export function OneLineText(props: TextProps) {
  return <Text numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.7} {...props} />;
}
