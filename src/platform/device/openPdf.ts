import { Directory, File, Paths } from 'expo-file-system';
import { startActivityAsync } from 'expo-intent-launcher';
import { Platform } from 'react-native';

import { openShareSheet } from './systemWindow';

const GRANT_READ = 1;

/** PDF viewers need a file. It is deleted when the next PDF opens, at sign-out, and when the app starts. */
const folder = () => new Directory(Paths.cache, 'documents');

export function forgetPdfs(): void {
  try {
    const kept = folder();
    if (kept.exists) kept.delete();
  } catch {
    // Nothing to delete when the phone gives no access to its files.
  }
}

/** False when the phone has no app for PDFs. */
export async function openPdf(load: () => Promise<ArrayBuffer>, name: string): Promise<boolean> {
  forgetPdfs();
  const bytes = await load();
  folder().create({ intermediates: true, idempotent: true });
  const file = new File(folder(), name);
  file.create({ overwrite: true });
  file.write(new Uint8Array(bytes));
  if (Platform.OS === 'ios') {
    await openShareSheet({ url: file.uri });
    return true;
  }
  try {
    const view = { data: file.contentUri, type: 'application/pdf', flags: GRANT_READ };
    await startActivityAsync('android.intent.action.VIEW', view);
    return true;
  } catch (error) {
    forgetPdfs();
    if (/No Activity found/i.test(String(error))) return false;
    throw error;
  }
}
