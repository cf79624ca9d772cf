import { Button, type ButtonProps } from './Button';

/** The page's main action; the others are an `OutlineButton`. */
export function GoldButton(props: Omit<ButtonProps, 'look'>) {
  return <Button {...props} look="gold" />;
}
