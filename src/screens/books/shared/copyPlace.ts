import type { BookCopy } from '../../../api/books';
import { conditionText } from '../../../utils/conditionText';

export const isFree = (copy: BookCopy) => !!copy.is_available && !copy.withdrawal_status;

/** In circulation, lent or not. */
export const isActive = (copy?: BookCopy | null) => !!copy?.uuid && !copy.withdrawal_status;

export function copyPlace(copy?: BookCopy | null): string {
  const { current_location_type: type, holder_name: holder, depot_name: depot } = copy ?? {};
  if (type === 'member' && holder) return `Chez ${holder}`;
  if (type === 'depot' && depot) return `Dépôt : ${depot}`;
  return 'Siège Tezi Varandel';
}

export function copyLabel(copy: BookCopy, index: number, distance?: BookCopy['distance']): string {
  const { current_location_type: type, holder_name: holder, depot_name: depot } = copy;
  const place =
    (type === 'member' && holder && `détenu par ${holder}`) ||
    (type === 'depot' && depot && `dépôt ${depot}`) ||
    'siège Tezi Varandel';
  const isMeasured = distance !== undefined && distance !== null && distance !== '';
  return [
    `Exemplaire ${index + 1}`,
    place,
    conditionText(copy.condition_state),
    isMeasured && `à ${distance}`,
    copy.active_borrower_name && `emprunté par ${copy.active_borrower_name}`,
  ]
    .filter(Boolean)
    .join(' — ');
}
