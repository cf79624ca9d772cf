import { Radius, Spacing } from '../../theme/tokens';
import { StatusBadge } from './StatusBadge';

interface Props {
  label: string;
  available?: boolean;
}

/** Whether a book can be had. Any other state is a `StatusBadge`. */
export const Badge = ({ label, available = false }: Props) => (
  <StatusBadge label={label} variant={available ? 'green' : 'red'} size="md" style={pill} />
);

const pill = { paddingHorizontal: 10, paddingVertical: Spacing.xs, borderRadius: Radius.full };
