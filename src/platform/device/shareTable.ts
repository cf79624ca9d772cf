import { Share } from 'react-native';

interface Table {
  title: string;
  /** In CSV. */
  text: string;
}

/** Hands a table to another app. */
export async function shareTable({ title, text }: Table): Promise<void> {
  await Share.share({ title, message: text });
}
