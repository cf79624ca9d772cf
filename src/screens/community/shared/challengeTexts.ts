const WORD = /(^|\s)(\p{L})/gu;

export function monthName(month?: string | null): string {
  // `Date` takes "2026-01-01" for midnight in UTC, which is still December further west.
  const date = new Date(
    /^\d{4}-\d{2}-\d{2}$/.test(month ?? '') ? `${month}T12:00:00` : (month ?? ''),
  );
  if (Number.isNaN(date.getTime())) return '';
  return date
    .toLocaleDateString('fr-FR', { month: 'long', year: 'numeric' })
    .replace(WORD, (_, before: string, letter: string) => before + letter.toUpperCase());
}
