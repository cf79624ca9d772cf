import type { TextInput } from 'react-native';

export const fitHeight: (field: TextInput | null) => void = () => {};
