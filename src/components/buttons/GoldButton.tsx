import { Button, type ButtonProps } from './Button';

/** The page's first action. */
export function GoldButton(props: Omit<ButtonProps, 'look'>) {
  return <Button {...props} look="gold" />;
}
