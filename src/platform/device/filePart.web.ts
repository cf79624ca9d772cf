interface LocalFile {
  uri: string;
  file?: Blob;
}

/** A picked picture, or what its blob or data address stands for, as the part of a form. */
export async function filePart({ uri, file }: LocalFile, name: string): Promise<Blob> {
  const content = file ?? (await (await fetch(uri)).blob());
  return new File([content], name, { type: 'image/jpeg' });
}
