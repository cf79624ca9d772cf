interface Refusal {
  code?: string;
  message?: string;
}

/** Some answers carry a code, others only a text. */
const KINDS = [
  ['in_movement', 'COPY_IN_MOVEMENT', /en cours d'emprunt|en cours de transfert|copy_in_movement/],
  ['withdrawn', 'COPY_WITHDRAWN', /déjà retiré|deja retire|copy_withdrawn/],
] as const;

type CopyRefusal = (typeof KINDS)[number][0];

export function copyRefusal(answer?: Refusal | null): CopyRefusal | null {
  const message = answer?.message?.toLowerCase() ?? '';
  const kind = KINDS.find(([, known, text]) => answer?.code === known || text.test(message));
  return kind ? kind[0] : null;
}
