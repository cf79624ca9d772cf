import type { TextInputProps } from 'react-native';

/** Hides what is typed, for secrets that are nobody's password. */
export const maskedInput: TextInputProps = { secureTextEntry: true, textContentType: 'none' };
