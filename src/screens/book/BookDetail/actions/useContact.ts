import { useRef, useState } from 'react';

import type { Book } from '../../../../api/books';
import { useToast } from '../../../../feedback/ToastProvider';
import { useBusy } from '../../../../hooks/useBusy';
import { openConversationSafely } from '../../../../utils/conversations';
import type { Contact, ContactableHolder, ContactInfo, CopyList } from '../BookDetail';
import { contactableHolders } from './contactableHolders';
import { contactInfo } from './contactInfo';

interface Options {
  book: Book | null;
  copies: CopyList | null;
  ownUuid?: string;
  navigation: Parameters<typeof openConversationSafely>[0];
}

/** Reaching whoever has the title: a member by message, a place by its details. */
export function useContact({ book, copies, ownUuid, navigation }: Options): Contact {
  const { showToast } = useToast();
  const [isChoosing, setChoosing] = useState(false);
  const [chosen, setChosen] = useState<string | null>(null);
  const [info, setInfo] = useState<ContactInfo | null>(null);
  const [isInfoOpen, setInfoOpen] = useState(false);
  const [isLoading, run] = useBusy();
  const afterChoice = useRef<(() => void) | null>(null);

  const holders = contactableHolders(book, copies?.data ?? [], ownUuid);

  const loadInfo = (holder: ContactableHolder, then: () => void) =>
    run(async () => {
      setInfo(await contactInfo(holder));
      then();
    });
  const write = ({ uuid, name }: ContactableHolder) =>
    openConversationSafely(navigation, uuid, name, showToast, {
      skipFriendCheck: true,
      bookUuid: book?.uuid,
      prefillMessage: `Bonjour ${name}, au sujet du livre « ${book?.title ?? ''} » par ${book?.author ?? ''}. `,
    });
  const leaveChoice = (then: () => void) => {
    afterChoice.current = then;
    setChoosing(false);
    setChosen(null);
  };

  return {
    uniqueContactableHolders: holders,
    showContactModal: isChoosing,
    setShowContactModal: setChoosing,
    selectedContactHolderUuid: chosen,
    setSelectedContactHolderUuid: setChosen,
    showVirtualContactModal: isInfoOpen,
    setShowVirtualContactModal: setInfoOpen,
    virtualContactInfo: info,
    virtualContactLoading: isLoading,
    handleContactHolder: async () => {
      const [only, another] = holders;
      if (another) {
        afterChoice.current = null;
        setChosen(null);
        setChoosing(true);
      } else if (only?.isVirtual) {
        await loadInfo(only, () => setInfoOpen(true));
      } else if (only) {
        await write(only);
      }
    },
    handleConfirmContactHolder: async () => {
      const holder = holders.find(({ uuid }) => uuid === chosen);
      if (!holder) showToast('Sélectionnez un détenteur.', 'error');
      else if (holder.isVirtual) {
        await loadInfo(holder, () => leaveChoice(() => setInfoOpen(true)));
      } else leaveChoice(() => void write(holder));
    },
    onContactModalClosed: () => {
      afterChoice.current?.();
      afterChoice.current = null;
    },
  };
}
