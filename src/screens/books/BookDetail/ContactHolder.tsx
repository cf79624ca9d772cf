import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import type { Book } from '../../../api/books';
import { Button } from '../../../components/buttons/Button';
import { useToast } from '../../../feedback/useToast';
import { openConversationSafely } from '../../../hooks/conversations';
import { useBusy } from '../../../hooks/useBusy';
import type { ContactableHolder } from './contactableHolders';
import { contactInfo, type ContactInfo } from './contactInfo';
import { HolderChoiceSheet } from './HolderChoiceSheet';
import { HolderDetailsSheet } from './HolderDetailsSheet';

/** Contacts a holder: members by a message, relay points and the head office by their details. */
export function ContactHolder({ book, holders }: { book: Book; holders: ContactableHolder[] }) {
  const navigation = useNavigation();
  const { showToast } = useToast();
  const [isChoosing, setChoosing] = useState(false);
  /** Chosen in the sheet, and contacted once the sheet has gone: iOS opens no other sheet before. */
  const [chosen, setChosen] = useState<ContactableHolder | null>(null);
  const [info, setInfo] = useState<ContactInfo | null>(null);
  const [isInfoOpen, setInfoOpen] = useState(false);
  const [isLoading, run] = useBusy();

  const prepare = async (holder: ContactableHolder) => {
    if (holder.isVirtual) await run(async () => setInfo(await contactInfo(holder)));
  };
  const reach = ({ uuid, name, isVirtual }: ContactableHolder) => {
    if (isVirtual) setInfoOpen(true);
    else {
      void openConversationSafely(navigation, uuid, name, showToast, {
        skipFriendCheck: true,
        bookUuid: book.uuid,
        prefillMessage: `Bonjour ${name}, au sujet du livre « ${book.title} » par ${book.author ?? ''}. `,
      });
    }
  };
  const start = async (holder: ContactableHolder, hasOthers: boolean) => {
    if (hasOthers) {
      setChosen(null);
      setChoosing(true);
      return;
    }
    await prepare(holder);
    reach(holder);
  };

  const [only, another] = holders;
  if (!only) return null;
  return (
    <>
      <Button
        look="outline"
        icon="message-circle"
        label="Contacter le détenteur"
        accessibilityLabel={
          another
            ? `Choisir un détenteur de "${book.title}" à contacter`
            : `Contacter ${only.name || 'le détenteur'} au sujet de "${book.title}"`
        }
        loading={isLoading && !isChoosing}
        onPress={() => start(only, !!another)}
      />
      <HolderChoiceSheet
        visible={isChoosing && !chosen}
        bookTitle={book.title}
        holders={holders}
        isLoading={isLoading}
        onChosen={async (holder) => {
          await prepare(holder);
          setChosen(holder);
        }}
        onClose={() => setChoosing(false)}
        onClosed={() => {
          // The member may have pressed "Annuler" while the contact details were loading.
          if (!isChoosing || !chosen) return;
          setChoosing(false);
          reach(chosen);
        }}
      />
      <HolderDetailsSheet visible={isInfoOpen} info={info} onClose={() => setInfoOpen(false)} />
    </>
  );
}
