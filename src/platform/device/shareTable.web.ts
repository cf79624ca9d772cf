import { download } from './saveFile.web';
import type { Table } from './shareTable';

export async function shareTable({ title, csv }: Table): Promise<void> {
  // Excel needs this byte order mark to read accents.
  const file = new File(['\ufeff', csv], `${title}.csv`, { type: 'text/csv' });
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
