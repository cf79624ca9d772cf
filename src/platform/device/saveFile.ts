import { Directory } from 'expo-file-system';
import { Platform } from 'react-native';

import { openShareSheet } from './systemWindow';

export interface TextFile {
  name: string;
  type: string;
  title: string;
  text: string;
}

/** Android's share sheet refuses texts of a few hundred thousand characters. */
const LONGEST_SHARED = 100_000;

/** Returns a message for the member, or null when the share sheet has said enough. */
export async function saveFile({ name, type, title, text }: TextFile): Promise<string | null> {
  if (Platform.OS === 'ios' || text.length <= LONGEST_SHARED) {
    await openShareSheet({ title, message: text });
    return null;
  }
  try {
    const folder = await Directory.pickDirectoryAsync();
    folder.createFile(name, type).write(text);
    return `Fichier enregistré : ${name}`;
  } catch (error) {
    if ((error as { code?: string }).code === 'ERR_PICKER_CANCELLED') return null;
    throw error;
  }
}
