import { useState } from 'react';
import { Text } from 'react-native';

import { isReservedFor, type Book, type BookCopy, type BookQueue } from '../../../api/books';
import { reservations } from '../../../api/borrows';
import { Button } from '../../../components/buttons/Button';
import { Notice } from '../../../components/notices/Notice';
import { useSend } from '../../../hooks/useSend';
import { useAuth } from '../../../session/AuthProvider';
import { texts } from '../../../theme/texts';
import { formatDate } from '../../../utils/dates';
import { BorrowSheet } from './BorrowSheet';
import type { QueueDisplay } from './queueDisplay';
import { borrowRules, type BorrowRules } from './useBorrowRequest';

interface Props {
  book: Book;
  copies?: BookCopy[];
  targetCopyUuid?: string;
  queue: BookQueue | undefined;
  queueDisplay: QueueDisplay | null;
}

export function BorrowControls({ queue, ...request }: Props) {
  const { book } = request;
  const { user } = useAuth();
  const [isAsking, setAsking] = useState(false);
  const rules = borrowRules(user);
  const rank = Math.max(0, queue?.userPosition ?? 0);
  const isAtLimit = rules.loans >= rules.mostLoans;
  const waiting = queue?.queueMembers ?? [];
  // A copy is kept for the member: told to wait for news, they would miss their turn.
  const isServed = waiting.some((row) => isReservedFor(row) && row.borrower_uuid === user?.uuid);
  // Members with a copy kept for them take none of the free ones.
  const turn = rank - waiting.slice(0, rank).filter(isReservedFor).length;
  return (
    <>
      {!isServed && (
        <ActionGuide
          book={book}
          rank={rank}
          isNext={!!book.is_available && turn <= (queue?.copiesAvailable || 1)}
          isHolder={!!user && book.holder_uuid === user.uuid}
          isAtLimit={isAtLimit}
        />
      )}
      {book.is_available && isAtLimit ? (
        <LimitReached {...rules} />
      ) : rank > 0 ? (
        <AlreadyInQueue book={book} rank={rank} date={queue?.estimatedDate} />
      ) : book.is_available ? (
        <Button
          needsNetwork
          icon="book-open"
          label="Demander l'emprunt"
          accessibilityLabel={`Demander l'emprunt de "${book.title}"`}
          onPress={() => setAsking(true)}
        />
      ) : (
        <JoinQueue book={book} isAtLimit={isAtLimit} />
      )}
      <BorrowSheet {...request} visible={isAsking} rules={rules} onClose={() => setAsking(false)} />
    </>
  );
}

function LimitReached({ loans, mostLoans }: BorrowRules) {
  return (
    <>
      <Notice
        tone="red"
        icon="alert-circle"
        title="Limite atteinte"
        text={`Vous avez déjà ${mostLoans} emprunts actifs. Retournez un livre avant d'en emprunter un nouveau.`}
      />
      <Button disabled icon="lock" label={`Limite atteinte (${loans}/${mostLoans})`} />
    </>
  );
}

function AlreadyInQueue({ book, rank, date }: { book: Book; rank: number; date?: string | null }) {
  const isAvailable = !!book.is_available;
  const estimate = formatDate(date, { weekday: undefined });
  return (
    <>
      <Button
        disabled
        look={isAvailable ? 'gold' : 'outline'}
        icon="clock"
        label={`Vous êtes déjà en file (rang ${rank})`}
        accessibilityLabel={`Vous êtes déjà dans la file d'attente pour "${book.title}" à la position ${rank}`}
      />
      <Text style={[texts.small, texts.centred]}>
        {isAvailable
          ? `Vous avez déjà demandé ce livre. Votre rang dans la file d'attente est ${rank}.`
          : `Vous êtes déjà en file d'attente (rang ${rank}).${estimate && ` Date estimée : ${estimate}.`}`}
      </Text>
    </>
  );
}

function JoinQueue({ book, isAtLimit }: { book: Book; isAtLimit: boolean }) {
  const { send, isBusy } = useSend();
  return (
    <>
      <Button
        needsNetwork
        look="outline"
        icon="users"
        label={`Rejoindre la file d'attente (${book.queue_count || 0})`}
        accessibilityLabel={`Rejoindre la file d'attente pour "${book.title}"`}
        loading={isBusy()}
        onPress={() =>
          send(() => reservations.create(book.uuid), { done: "Ajouté à la file d'attente !" })
        }
      />
      {isAtLimit && (
        <Text style={[texts.small, texts.centred]}>
          Vous pourrez rejoindre la file, mais devrez retourner un livre avant de confirmer.
        </Text>
      )}
    </>
  );
}

interface GuideProps {
  book: Book;
  rank: number;
  isNext: boolean;
  isHolder: boolean;
  isAtLimit: boolean;
}

function ActionGuide(props: GuideProps) {
  const guide = guideFor(props);
  return guide && <Notice tone="gold" icon="compass" {...guide} />;
}

function guideFor({ book, rank, isNext, isHolder, isAtLimit }: GuideProps) {
  if (isHolder) {
    return {
      title: 'Vous détenez ce livre',
      text: "Vous êtes le détenteur actuel. Si quelqu'un le demande, générez un QR de remise depuis « Mes livres ». S'il est perdu ou abîmé, déclarez-le indisponible.",
    };
  }
  if (rank > 0) {
    // One of the free copies is for the member: no news of it will come.
    if (isNext && !isAtLimit) return null;
    return {
      title: `Vous êtes en file (rang ${rank})`,
      text: 'Vous serez notifié quand le livre se libère. En attendant, vous pouvez « Contacter le détenteur » pour une question.',
    };
  }
  if (!book.is_available) {
    return {
      title: "En file d'attente",
      text: "Tous les exemplaires sont empruntés. Tap « Rejoindre la file d'attente » pour être notifié quand un exemplaire se libère. Vous pouvez aussi « Contacter le détenteur » pour une question.",
    };
  }
  if (isAtLimit) return null;
  return {
    title: 'Ce livre est disponible',
    text: "Tap « Demander l'emprunt » pour le récupérer. Le détenteur acceptera, puis vous générerez un QR de remise. Pour une question avant engagement, utilisez « Contacter le détenteur ».",
  };
}
