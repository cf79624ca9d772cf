import { themedStyles } from '../../theme/themedStyles';
import { Colors, Typography } from '../../theme/tokens';
import { ButtonFrame, type ButtonProps } from './ButtonFrame';

/** The page's first action. */
export function GoldButton(props: ButtonProps) {
  return <ButtonFrame {...props} look={{ ...styles, pressedOpacity: 0.8, blockedOpacity: 0.4 }} />;
}

const styles = themedStyles(() => ({
  frame: { backgroundColor: Colors.gold },
  text: { color: Colors.textInverse, fontFamily: Typography.sansBold },
}));
