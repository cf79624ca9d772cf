import type { ApiResponse } from '../../../api/client';
import { copyRefusal } from '../../../utils/copyRefusal';

const OUTCOMES = {
  in_movement: {
    kind: 'in_movement',
    toast: [
      "Cet exemplaire est actuellement emprunté. Il ne peut pas être modifié tant qu'il n'est pas retourné.",
      'warning',
    ],
    refetch: false,
  },
  withdrawn: {
    kind: 'withdrawn',
    toast: [
      'Cet exemplaire a été retiré par un autre administrateur. Actualisation…',
      'warning',
    ],
    refetch: true,
  },
} as const;

/** What follows a refused change of a copy; nothing for a refusal that tells its own reason. */
export function classifyCopyError(answer?: ApiResponse | null) {
  const refusal = copyRefusal(answer);
  return refusal && OUTCOMES[refusal];
}
