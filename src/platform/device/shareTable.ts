import { openShareSheet } from './systemWindow';

export interface Table {
  title: string;
  csv: string;
}

export async function shareTable({ title, csv }: Table): Promise<void> {
  await openShareSheet({ title, message: csv });
}
