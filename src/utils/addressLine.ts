interface Place {
  address?: string | null;
  city?: string | null;
}

/** "12 rue des Écoles, Antananarivo", or what is known of it. */
export const addressLine = ({ address, city }: Place): string =>
  [address, city].filter(Boolean).join(', ');
