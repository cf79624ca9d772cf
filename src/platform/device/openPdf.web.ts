let shown = '';

/** In a browser it is never a file, only an address that ends with the page. */
export function forgetPdfs(): void {
  URL.revokeObjectURL(shown);
}

/** Browsers open a new tab only right after a tap: it is there first, and the document follows. */
export async function openPdf(load: () => Promise<ArrayBuffer>, name: string): Promise<boolean> {
  const tab = window.open('', '_blank');
  if (!tab) throw new Error('The browser opens no other tab.');
  try {
    tab.document.title = name;
    tab.document.body.textContent = 'Chargement…';
    const bytes = await load();
    forgetPdfs();
    shown = URL.createObjectURL(new Blob([bytes], { type: 'application/pdf' }));
    tab.location.replace(shown);
    return true;
  } catch (error) {
    tab.close();
    throw error;
  }
}
