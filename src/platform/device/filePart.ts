import { File } from 'expo-file-system';

export interface LocalFile {
  uri: string;
  /** In browsers only, where `uri` is a temporary address. */
  file?: Blob;
}

/**
 * A local picture for a `FormData`. Expo's `fetch` refuses the `{ uri }` objects that React Native's own
 * accepts.
 */
export async function filePart({ uri }: LocalFile, name: string): Promise<Blob> {
  const file = new File(uri);
  const part = { name, type: 'image/jpeg', bytes: () => file.bytes() };
  return part as unknown as Blob;
}

/** Undefined when the phone does not know it. */
export const bytesOf = async (uri: string): Promise<number | undefined> =>
  new File(uri).size || undefined;
