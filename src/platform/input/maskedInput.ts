import type { TextInputProps } from 'react-native';

/** For secrets that the phone must not offer to save. */
export const maskedInput: TextInputProps = { secureTextEntry: true, textContentType: 'none' };
