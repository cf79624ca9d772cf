import type { ViewStyle } from 'react-native';

import { Button, type ButtonProps } from './Button';

interface Props extends Omit<ButtonProps, 'look'> {
  look: Record<string, unknown> & { frame: ViewStyle };
}

/** A former piece with one user left, who wants `<Button look="danger" …>`. */
export function ButtonFrame({ look, style, ...props }: Props) {
  return <Button {...props} look="danger" style={[look.frame, style]} />;
}
