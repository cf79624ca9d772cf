interface Props {
  visible: boolean;
  userUuid?: string;
  userName?: string | null;
  onClose: () => void;
}

export const ShareProfileCard: (props: Props) => null = () => null;
