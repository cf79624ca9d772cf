import type { TextInput } from 'react-native';

/** Gives a field of several lines the height of its text. On phones it has it by itself. */
export const fitHeight: (field: TextInput | null) => void = () => {};
