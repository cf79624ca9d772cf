import type { BookCopy } from '../../../api/books';

/** Tells the copies of a title apart: by number, place, condition and borrower. */
export function buildCopyLabel(
  copy: BookCopy,
  index: number,
  distance?: BookCopy['distance'],
): string {
  const { current_location_type: type, holder_name: holder, depot_name: depot } = copy;
  const place =
    (type === 'member' && holder && `détenu par ${holder}`) ||
    (type === 'depot' && depot && `dépôt ${depot}`) ||
    'siège Tezi Varandel';
  const isMeasured = distance !== undefined && distance !== null && distance !== '';
  return [
    `Exemplaire ${index + 1}`,
    place,
    copy.condition_state,
    isMeasured && `à ${distance}`,
    copy.active_borrower_name && `emprunté par ${copy.active_borrower_name}`,
  ]
    .filter(Boolean)
    .join(' — ');
}
