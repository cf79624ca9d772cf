import type { LocalFile } from './filePart';

export async function filePart({ uri, file }: LocalFile, name: string): Promise<Blob> {
  const content = file ?? (await (await fetch(uri)).blob());
  return new File([content], name, { type: 'image/jpeg' });
}

export const bytesOf = async (uri: string): Promise<number | undefined> =>
  (await (await fetch(uri)).blob()).size;
