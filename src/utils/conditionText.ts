/** "comme_neuf" → "Comme neuf". The service may send states that the form does not offer. */
export function conditionText(state?: string | null): string {
  const words = (state ?? '').replaceAll('_', ' ').trim();
  return words.charAt(0).toUpperCase() + words.slice(1);
}
