import { Radius, Spacing } from '../../theme/tokens';
import { StatusBadge } from './StatusBadge';

interface Props {
  label: string;
  available?: boolean;
}

/** Only for whether a book is available; any other state is a `StatusBadge`. */
export const Badge = ({ label, available = false }: Props) => (
  <StatusBadge label={label} variant={available ? 'green' : 'red'} size="md" style={pill} />
);

const pill = { paddingHorizontal: 10, paddingVertical: Spacing.xs, borderRadius: Radius.full };
