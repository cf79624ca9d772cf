import { Share } from 'react-native';

export interface Table {
  title: string;
  csv: string;
}

export async function shareTable({ title, csv }: Table): Promise<void> {
  await Share.share({ title, message: csv });
}
