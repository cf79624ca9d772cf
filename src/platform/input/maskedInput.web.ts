import type { TextInputProps } from 'react-native';

/** Browsers offer to save what a password field holds, so this is a text field with hidden letters. */
export const maskedInput: TextInputProps = {
  autoComplete: 'off',
  style: { WebkitTextSecurity: 'disc' } as TextInputProps['style'],
};
