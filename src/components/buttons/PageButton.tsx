import { Button, type ButtonProps } from './Button';

type Props = Omit<ButtonProps, 'size' | 'look' | 'endIcon'> & {
  look?: 'primary' | 'outline' | 'tinted' | 'danger' | 'dangerOutline' | 'blue';
  isIconLast?: boolean;
};

/** The former name of the page's `Button`. New code writes `<Button icon=… look=… />`. */
export function PageButton({ look = 'primary', icon, isIconLast = false, ...props }: Props) {
  return (
    <Button
      {...props}
      {...(isIconLast ? { endIcon: icon } : { icon })}
      look={look === 'primary' ? 'gold' : look}
    />
  );
}
