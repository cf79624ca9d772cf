import { Button, type ButtonProps } from './Button';

type Props = Omit<ButtonProps, 'size' | 'look' | 'loading'> & {
  look?: 'outline' | 'tinted' | 'gold' | 'green' | 'done' | 'danger';
  busy?: boolean;
};

/** The former name of a card's `Button`. New code writes `<Button size="card" look="outline" …>`. */
export function ActionButton({ look = 'outline', busy, ...props }: Props) {
  return (
    <Button {...props} size="card" look={look === 'danger' ? 'dangerOutline' : look} loading={busy} />
  );
}
