import type { TextFile } from './saveFile';

export function download(file: File): void {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}

export async function saveFile({ name, type, text }: TextFile): Promise<string | null> {
  download(new File([text], name, { type }));
  return `Fichier téléchargé : ${name}`;
}
