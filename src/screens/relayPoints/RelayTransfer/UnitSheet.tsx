import { relayTransfers } from '../../../api/transfers';
import { NewTransferSheet } from './NewTransferSheet';
import { useNewTransfer } from './useNewTransfer';

interface Props {
  depotId: number;
  visible: boolean;
  onClose: () => void;
}

export function UnitSheet({ depotId, visible, onClose }: Props) {
  const form = useNewTransfer(depotId, visible);
  const { to } = form;
  const [book] = form.chosen;

  const send = async () => {
    if (!book || !to) return;
    const isDone = await form.submit((note) =>
      relayTransfers.send(depotId, { bookUuid: book.uuid, toDepotId: to.id, note }),
    );
    if (isDone) onClose();
  };
  return (
    <NewTransferSheet
      visible={visible}
      onClose={onClose}
      title="Transfert unitaire"
      form={form}
      booksTitle="Livre"
      notePlaceholder="Raison…"
      sendLabel="Envoyer"
      sendAccessibilityLabel="Envoyer le transfert unitaire"
      missing={(!book || !to) && 'Choisissez un livre et un dépôt.'}
      onSend={send}
    />
  );
}
