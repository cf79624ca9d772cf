import type { BadgeSummary } from '../../../api/badges';
import type { User } from '../../../api/auth';

interface Props {
  visible: boolean;
  user: User | null;
  badges?: BadgeSummary;
  onClose: () => void;
}

export const ProfilePreviewModal: (props: Props) => null = () => null;
