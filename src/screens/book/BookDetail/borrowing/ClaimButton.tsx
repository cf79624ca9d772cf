import { isSet } from '../../../../api/auth';
import { PageButton } from '../../../../components/buttons/PageButton';
import type { ShownDetail } from '../BookDetail';

type Props = Pick<ShownDetail, 'book' | 'claimable' | 'claiming' | 'handleClaimBook'>;

export function ClaimButton({ book, claimable, claiming, handleClaimBook }: Props) {
  if (!claimable || isSet(book.is_available)) return null;
  return (
    <PageButton
      look="blue"
      icon="flag"
      label={claiming ? 'Réclamation...' : 'Réclamer ce livre'}
      accessibilityLabel={claiming ? 'Réclamation en cours' : `Réclamer "${book.title}"`}
      disabled={claiming}
      onPress={handleClaimBook}
    />
  );
}
