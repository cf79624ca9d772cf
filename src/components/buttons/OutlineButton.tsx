import { Button, type ButtonProps } from './Button';

/** The other actions beside a `GoldButton`. */
export function OutlineButton(props: Omit<ButtonProps, 'look'>) {
  return <Button {...props} look="outline" />;
}
