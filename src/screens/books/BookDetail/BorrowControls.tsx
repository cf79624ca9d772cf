import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Text } from 'react-native';

import {
  isReservedFor,
  type Book,
  type BookCopy,
  type BookQueue,
  type QueueRow,
} from '../../../api/books';
import { BORROWS, reservations } from '../../../api/borrows';
import { Button } from '../../../components/buttons/Button';
import { Notice } from '../../../components/notices/Notice';
import { useSend } from '../../../hooks/useSend';
import { useIsUnsent } from '../../../hooks/useUnsent';
import { useAuth } from '../../../session/AuthProvider';
import { texts } from '../../../theme/texts';
import { formatDate, shortMoment } from '../../../utils/dates';
import { isFree } from '../shared/copyPlace';
import { BorrowSheet } from './BorrowSheet';
import type { QueueDisplay } from './queueDisplay';
import type { BorrowRules } from './useBorrowRequest';

interface Props {
  book: Book;
  copies?: BookCopy[];
  targetCopyUuid?: string;
  queue: BookQueue | undefined;
  isReader: boolean;
  /** The member keeps a copy, which may be lent out now. */
  isKeeper: boolean;
  queueDisplay: QueueDisplay | null;
  rules: BorrowRules;
}

export function BorrowControls({ copies, queue, isReader, isKeeper, rules, ...request }: Props) {
  const { book } = request;
  const { user } = useAuth();
  const others = copies?.filter((copy) => copy.holder_uuid !== user?.uuid);
  const [isAsking, setAsking] = useState(false);
  /** The member's place in the queue; 0 when not in it. */
  const rank = Math.max(0, queue?.userPosition ?? 0);
  const ownRow = queue?.queueMembers?.find((row) => !!user && row.borrower_uuid === user.uuid);
  // The rank counts all copies, but a request is for one of them.
  const isNext = copies?.some(
    (copy) => isFree(copy) && !!user && copy.queue_members?.[0]?.borrower_uuid === user.uuid,
  );
  const isAvailable = !!book.is_available;
  const canAsk = !isKeeper || rank > 0 || !!others?.some(isFree);
  const isHolder = (!!user && book.holder_uuid === user.uuid) || (!canAsk && isAvailable);
  const isAtLimit = rules.loans >= rules.mostLoans;
  const isWaitingForNetwork = useIsUnsent(BORROWS, { bookUuid: book.uuid });
  if (isReader) {
    return (
      <Notice
        tone="gold"
        icon="book-open"
        title="Vous avez ce livre"
        text="Vous l'avez emprunté. Pour le rendre ou le transmettre, ouvrez « Mes livres »."
      />
    );
  }
  if (isWaitingForNetwork) return <RequestToBeSent />;
  if (ownRow && isReservedFor(ownRow)) return <KeptForMember {...ownRow} />;
  if (!canAsk && !isHolder) return null;
  return (
    <>
      {(copies || rank === 0) && (
        <ActionGuide
          book={book}
          rank={rank}
          isNext={!!isNext}
          isHolder={isHolder}
          isAtLimit={isAtLimit}
        />
      )}
      {!canAsk ? null : isAvailable && isAtLimit ? (
        <LimitReached {...rules} />
      ) : rank > 0 ? (
        <AlreadyInQueue book={book} rank={rank} date={queue?.estimatedDate} />
      ) : isAvailable ? (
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
      <BorrowSheet
        {...request}
        copies={others}
        visible={isAsking}
        rules={rules}
        onClose={() => setAsking(false)}
      />
    </>
  );
}

function KeptForMember({ status, queue_expires_at: end }: QueueRow) {
  const navigation = useNavigation();
  const until = end ? ` jusqu'au ${shortMoment(end)}` : '';
  return (
    <>
      <Notice
        tone="gold"
        icon="bell"
        {...(status === 'confirmed'
          ? {
              title: "C'est votre tour !",
              text: `Un exemplaire vous est réservé${until}. Confirmez l'emprunt dans « Mes livres ».`,
            }
          : {
              title: 'Ce livre vous est réservé',
              text: 'Votre demande est acceptée. La remise se prépare dans « Mes livres ».',
            })}
      />
      <Button
        icon="book-open"
        label="Ouvrir « Mes livres »"
        onPress={() =>
          navigation.navigate('MainTabs', {
            screen: 'Borrows',
            params: { initialTab: 'reservations' },
          })
        }
      />
    </>
  );
}

const RequestToBeSent = () => (
  <>
    <Button disabled icon="clock" label="Demande en attente d'envoi" />
    <Text style={[texts.small, texts.centred]}>
      {"Rouvrez l'application avec du réseau dans les 24 heures."}
    </Text>
  </>
);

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
  /** A free copy waits for the member who has asked. */
  isNext: boolean;
  isHolder: boolean;
  isAtLimit: boolean;
}

function ActionGuide(props: GuideProps) {
  const guide = guideFor(props);
  return guide && <Notice tone="gold" icon="compass" {...guide} />;
}

function guideFor({ book, rank, isNext, isHolder, isAtLimit }: GuideProps) {
  const isAvailable = !!book.is_available;
  if (isHolder) {
    return {
      title: 'Vous détenez ce livre',
      text: "Vous êtes le détenteur actuel. Si quelqu'un le demande, générez un QR de remise depuis « Mes livres ». S'il est perdu ou abîmé, déclarez-le indisponible.",
    };
  }
  if (rank > 0) {
    return {
      title: `Vous êtes en file (rang ${rank})`,
      text: isNext
        ? 'La remise se prépare dans « Mes livres ».'
        : 'Vous serez notifié quand le livre se libère. En attendant, vous pouvez « Contacter le détenteur » pour une question.',
    };
  }
  if (!isAvailable) {
    return {
      title: "En file d'attente",
      text: "Tous les exemplaires sont empruntés. Tap « Rejoindre la file d'attente » pour être notifié quand un exemplaire se libère. Vous pouvez aussi « Contacter le détenteur » pour une question.",
    };
  }
  if (isAtLimit) return null;
  return {
    title: 'Ce livre est disponible',
    text: "Tap « Demander l'emprunt » pour le récupérer. Le détenteur vous montrera un QR : scannez-le dans « Mes livres ». Pour une question avant engagement, utilisez « Contacter le détenteur ».",
  };
}
