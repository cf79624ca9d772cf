import { ScrollView, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { books, type Book } from '../../../api/books';
import type { Borrow } from '../../../api/borrows';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { useLoad } from '../../../hooks/useLoad';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { useSkipping } from './useSkipping';
import type { Contact } from '../shared/useWriteAboutBook';
import { BookInformation } from './BookInformation';
import { HandoverRequest } from './HandoverRequest';
import { ManageBookSection, type Managing } from './ManageBookSection';
import { QueueSection } from './QueueSection';
import { SheetHeading } from './SheetHeading';

interface Content extends Managing {
  /** Who asked for the book and waits for this member to hand it over. */
  requests: Borrow[];
  /** Of the request for which a code is on its way. */
  codeUuid: string | null;
  onHandOver: (request: Borrow) => void;
  onContact: (contact: Contact) => void;
  /** A waiting member was passed over. */
  onSkipped: () => void;
}

interface Props extends Omit<Content, 'book'> {
  book?: Book;
  onClose: () => void;
}

/** Where the system reports no room of its own at the bottom. */
const USUAL_INSET = 34;

/** A book that the member holds: who waits for it, and what can be done. */
export function HeldBookSheet({ book, onClose, ...content }: Props) {
  const { top, bottom } = useSafeAreaInsets();
  return (
    <BottomSheet
      visible={!!book}
      title="Détails du livre"
      closeLabel="Fermer"
      snapHeight="100%"
      topInset={top}
      onClose={onClose}
    >
      {book && (
        <ScrollView
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[styles.body, { paddingBottom: 24 + (bottom || USUAL_INSET) }]}
        >
          <HeldBook book={book} {...content} />
          <Text style={styles.version}>Interface v2.4.27</Text>
        </ScrollView>
      )}
    </BottomSheet>
  );
}

function HeldBook({ book, requests, codeUuid, onHandOver, onContact, onSkipped, ...managing }: Content) {
  const { data: queue, isLoading, refresh } = useLoad(() => books.queue(book.uuid));
  const { skippingUuid, skipQueueMember } = useSkipping(book, () => {
    refresh();
    onSkipped();
  });
  return (
    <>
      <BookInformation book={book} />
      <QueueSection
        book={book}
        queue={queue}
        isLoading={isLoading}
        skippingUuid={skippingUuid}
        onSkip={skipQueueMember}
        onContact={onContact}
      />
      {requests.length > 0 && (
        <View style={styles.requests}>
          <SheetHeading>{`Demandeur(s) en attente (${requests.length})`}</SheetHeading>
          {requests.map((request) => (
            <HandoverRequest
              key={request.uuid}
              request={request}
              book={book}
              codeUuid={codeUuid}
              onHandOver={() => onHandOver(request)}
              onContact={onContact}
            />
          ))}
        </View>
      )}
      <ManageBookSection book={book} {...managing} />
    </>
  );
}

const styles = themedStyles(() => ({
  body: { gap: Spacing.lg, paddingTop: Spacing.sm, paddingHorizontal: Spacing.md },
  requests: { gap: Spacing.sm },
  version: {
    color: Colors.textFaint,
    fontFamily: Typography.sans,
    fontSize: 11,
    textAlign: 'center',
  },
}));
