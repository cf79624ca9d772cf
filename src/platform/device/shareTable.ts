import { Share } from 'react-native';

interface Table {
  title: string;
  /** CSV. */
  text: string;
}

export async function shareTable({ title, text }: Table): Promise<void> {
  await Share.share({ title, message: text });
}
