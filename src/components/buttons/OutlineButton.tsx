import { themedStyles } from '../../theme/themedStyles';
import { Colors, Typography } from '../../theme/tokens';
import { ButtonFrame, type ButtonProps } from './ButtonFrame';

/** The other actions beside a `GoldButton`. */
export function OutlineButton(props: ButtonProps) {
  return <ButtonFrame {...props} look={{ ...styles, pressedOpacity: 0.7, blockedOpacity: 0.5 }} />;
}

const styles = themedStyles(() => ({
  frame: { borderWidth: 1, borderColor: Colors.goldBorder },
  text: { color: Colors.gold, fontFamily: Typography.sans },
}));
