import { File } from 'expo-file-system';

interface LocalFile {
  uri: string;
  file?: Blob;
}

/**
 * A local picture as the part of a form. The phone's `fetch` reads such a part through `bytes()`, and
 * refuses the `uri` that React Native's own forms know.
 */
export async function filePart({ uri }: LocalFile, name: string): Promise<Blob> {
  const file = new File(uri);
  const part = { name, type: 'image/jpeg', bytes: () => file.bytes() };
  return part as unknown as Blob;
}
