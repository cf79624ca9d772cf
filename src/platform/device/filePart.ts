import { File } from 'expo-file-system';

import { byPhone } from './phoneError';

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
  // Read before the request: during it, a failure to read the picture would pass for a bad network.
  const bytes = await byPhone(new File(uri).bytes());
  const part = { name, type: 'image/jpeg', bytes: async () => bytes };
  return part as unknown as Blob;
}

export const bytesOf = async (uri: string): Promise<number | undefined> =>
  new File(uri).size || undefined;
