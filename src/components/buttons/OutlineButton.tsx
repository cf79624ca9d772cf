import { Button, type ButtonProps } from './Button';

export function OutlineButton(props: Omit<ButtonProps, 'look'>) {
  return <Button {...props} look="outline" />;
}
