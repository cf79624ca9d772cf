const WORD = /(^|\s)(\p{L})/gu;

/** "Décembre 2026", or "" for what is no date. */
export function monthName(month?: string | null): string {
  // A date without a time is read as noon: no time zone makes the month before of it.
  const date = new Date(/^\d{4}-\d{2}-\d{2}$/.test(month ?? '') ? `${month}T12:00:00` : (month ?? ''));
  if (Number.isNaN(date.getTime())) return '';
  return date
    .toLocaleDateString('fr-FR', { month: 'long', year: 'numeric' })
    .replace(WORD, (_, before: string, letter: string) => before + letter.toUpperCase());
}
