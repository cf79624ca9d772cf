import { getStringAsync } from 'expo-clipboard';

export const readClipboard = () => getStringAsync();
