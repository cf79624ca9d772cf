/*
 * Reads the loan declared with a catalogue request and words it as the French lines to be listed.
 */
import type { CatalogRequest, DeclaredLoanData } from '../../../api/catalogRequests';

/** A declared loan comes as an object or as the JSON text of one; most requests have none. */
export function loanDataOf({ retroactive_loan_data: sent }: CatalogRequest): DeclaredLoanData | null {
  let data: unknown = sent;
  if (typeof sent === 'string') {
    try {
      // Empty text is parsed as {}, which has no keys and so ends as null below.
      data = JSON.parse(sent || '{}');
    } catch {
      return null;
    }
  }
  // Valid JSON can still be null or a bare number such as 5, hence the type check.
  return data && typeof data === 'object' && Object.keys(data).length > 0 ? data : null;
}

const DESTINATIONS: Record<string, string> = {
  member: 'Membre spécifique',
  depot: 'Dépôt relais',
};

export function loanLines(loan: DeclaredLoanData): string[] {
  const { original_lender_contact: contact, expected_return_date: date } = loan;
  // A missing type and one outside the table, such as "unknown", both get the fallback.
  const destination = DESTINATIONS[loan.return_destination_type ?? ''] ?? 'Inconnue (réclamable)';
  return [
    `• Prêteur : ${loan.original_lender_name ?? ''}`,
    ...(contact ? [`• Contact : ${contact}`] : []),
    ...(date ? [`• Date retour : ${date}`] : []),
    `• Destination : ${destination}`,
    `• État : ${loan.condition_state ?? ''}`,
  ];
}
