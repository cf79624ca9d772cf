import type { User } from '../../../api/auth';

interface Props {
  visible: boolean;
  onClose: () => void;
  user: User | null;
  /** Everything has been saved: the member's record is to be read again. */
  onDone: () => Promise<unknown>;
}

export const ProfileWizard: (props: Props) => null = () => null;
