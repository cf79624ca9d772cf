import type { ApiResponse } from '../../../api/client';
import { copyRefusal } from '../../../utils/copyRefusal';

const TEXTS = {
  in_movement:
    "Cet exemplaire est actuellement emprunté. Il ne peut pas être retiré tant qu'il n'est pas retourné.",
  withdrawn:
    'Cet exemplaire a déjà été retiré par un autre administrateur. Retour à la fiche.',
};

/** The two refusals that say how things stand with the copy; the others tell their own reason. */
export function classifyCopyError(answer?: ApiResponse | null) {
  const kind = copyRefusal(answer);
  return kind && { kind, text: TEXTS[kind] };
}
