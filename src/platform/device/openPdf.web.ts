let shown = '';

export function forgetPdfs(): void {
  URL.revokeObjectURL(shown);
}

/** Browsers block new tabs unless they open right after a tap, so the tab opens before the PDF is loaded. */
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
