import type { TextInputProps } from 'react-native';

/** A browser would offer to remember the value of a password field: the letters are hidden by style. */
export const maskedInput: TextInputProps = {
  autoComplete: 'off',
  style: { WebkitTextSecurity: 'disc' } as TextInputProps['style'],
};
