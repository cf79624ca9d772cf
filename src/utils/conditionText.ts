/** A copy's state for reading. The service may have others than the form offers: "comme_neuf". */
export function conditionText(state?: string | null): string {
  const words = (state ?? '').replaceAll('_', ' ').trim();
  return words.charAt(0).toUpperCase() + words.slice(1);
}
