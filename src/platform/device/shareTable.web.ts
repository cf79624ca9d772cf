import { download } from './saveFile.web';

interface Table {
  title: string;
  text: string;
}

/** As a file: to another app where the browser can, else among the downloads. */
export async function shareTable({ title, text }: Table): Promise<void> {
  // With this sign first, spreadsheets read the accents.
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
