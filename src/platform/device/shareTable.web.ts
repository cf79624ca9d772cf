import { download } from './saveFile.web';

interface Table {
  title: string;
  text: string;
}

export async function shareTable({ title, text }: Table): Promise<void> {
  // Excel needs this byte order mark to read accents.
  const file = new File(['\ufeff', text], `${title}.csv`, { type: 'text/csv' });
  if (navigator.canShare?.({ files: [file] })) {
    try {
      await navigator.share({ title, files: [file] });
      return;
    } catch (error) {
      if ((error as Error).name === 'AbortError') return;
    }
  }
  download(file);
}
