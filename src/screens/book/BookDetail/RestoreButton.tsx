import { books } from '../../../api/books';
import { Button } from '../../../components/buttons/Button';
import { useToast } from '../../../feedback/ToastProvider';
import { useSend } from '../../../hooks/useSend';

interface Props {
  bookUuid: string;
  accessibilityLabel: string;
  onRestored: () => void;
}

/** Brings a withdrawn title back. */
export function RestoreButton({ bookUuid, accessibilityLabel, onRestored }: Props) {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const restore = async () => {
    const answer = await send(() => books.restore(bookUuid));
    if (!answer) return;
    showToast(answer.message || 'Livre réintégré');
    onRestored();
  };
  return (
    <Button
      needsNetwork
      icon="rotate-ccw"
      label="Réintégrer au catalogue"
      accessibilityLabel={accessibilityLabel}
      loading={isBusy()}
      onPress={restore}
    />
  );
}
