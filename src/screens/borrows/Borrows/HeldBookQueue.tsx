import { Text, View } from 'react-native';

import { books, type Book, type BookQueue, type QueueRow } from '../../../api/books';
import { reservations } from '../../../api/borrows';
import { apiErrorMessage } from '../../../api/client/errors';
import { Button } from '../../../components/buttons/Button';
import { Avatar } from '../../../components/members/Avatar';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { IconLine } from '../../../components/texts/IconLine';
import { PhoneLink } from '../../../components/texts/PhoneLink';
import { ask } from '../../../feedback/ask';
import { useToast } from '../../../feedback/useToast';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';
import { Spinner } from '../../../platform/views/Spinner';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame, Spacing, Typography } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { shortMoment } from '../../../utils/dates';
import { haptic } from '../../../utils/haptic';
import { ContactButton } from '../shared/ContactButton';
import { greeting } from '../shared/loanTexts';
import { BorrowsSection } from './BorrowsSection';

const MOST_SHOWN = 5;
const SKIP_NOTE =
  "Relais : vous stockez un exemplaire réservé. « Passer » retire le tour d'un membre qui ne se manifeste pas — il est notifié et peut rejoindre la file ; le membre suivant est prévenu immédiatement.";

export function HeldBookQueue({ book }: { book: Book }) {
  const { data: queue, isLoading } = useRecord(
    ['heldBookQueue', book.uuid],
    () => books.queue(book.uuid),
    { shows: ['loans'], onlyNew: true },
  );
  const isFree = !!queue && queue.copiesAvailable > 0 && !queue.totalInQueue;
  return (
    <BorrowsSection title={isFree ? 'Disponibilité' : "File d'attente"}>
      {isLoading ? (
        <View style={layout.row}>
          <Spinner />
          <Text style={texts.muted}>Chargement…</Text>
        </View>
      ) : !queue ? (
        <Text style={texts.muted}>{"Information sur la file d'attente indisponible."}</Text>
      ) : isFree ? (
        <Text style={[texts.muted, styles.free]}>
          {`✓ ${counted(queue.copiesAvailable, 'exemplaire disponible')} — pas de file d'attente.`}
        </Text>
      ) : queue.totalInQueue ? (
        <WaitingMembers book={book} queue={queue} />
      ) : (
        <Text style={texts.muted}>{"Aucun membre en file d'attente."}</Text>
      )}
    </BorrowsSection>
  );
}

function WaitingMembers({ book, queue }: { book: Book; queue: BookQueue }) {
  const { totalInQueue: waiting, queueMembers: members = [] } = queue;
  const { isSkipping, skip } = useSkipping(book);
  const unseen = (members?.length ?? 0) - MOST_SHOWN;
  return (
    <>
      <Text style={[texts.muted, texts.accent]}>
        {`⏳ ${counted(waiting, 'membre')} en attente de ce livre.`}
      </Text>
      {!!queue.canSkipQueue && <Text style={[texts.small, texts.italic]}>{SKIP_NOTE}</Text>}
      {members?.slice(0, MOST_SHOWN).map((member, index) => (
        <QueueMemberRow
          key={member.borrow_uuid ?? member.uuid ?? index}
          member={member}
          isNext={index === 0}
          book={book}
          isSkipping={!!member.borrow_uuid && isSkipping(member.borrow_uuid)}
          canSkip={!isSkipping()}
          onSkip={() => skip(member)}
        />
      ))}
      {unseen > 0 && <Text style={[texts.small, texts.italic]}>{`+ ${unseen} autre(s)…`}</Text>}
    </>
  );
}

function useSkipping(book: Book) {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();

  const passOver = async (uuid: string) => {
    const answer = await send(() => reservations.skip(uuid), {
      key: uuid,
      feel: 'success',
      refusal: 'Impossible de passer cette réservation.',
      failure: apiErrorMessage,
    });
    if (!answer) return;
    showToast(
      answer.data?.nextNotified
        ? 'Réservation passée — le membre suivant a été notifié.'
        : "Réservation passée — plus personne en file d'attente.",
    );
  };

  const skip = ({ borrow_uuid: uuid, borrower_name, queue_expires_at }: QueueRow) => {
    if (!uuid || isBusy()) return;
    void haptic('medium');
    const name = borrower_name || 'ce membre';
    const expiry = shortMoment(queue_expires_at);
    const window = expiry && ` Sa fenêtre de confirmation expire le ${expiry}.`;
    ask(
      'Passer au suivant ?',
      `${name} perdra sa réservation de « ${book.title || 'ce livre'} » : il sera notifié et pourra rejoindre la file si le livre reste disponible. Le membre suivant sera prévenu immédiatement et recevra sa propre fenêtre de confirmation pour venir récupérer le livre.${window}`,
      {
        yes: 'Passer au suivant',
        onYes: () => passOver(uuid),
        isDestructive: true,
        by: 'phone',
        cancelable: true,
      },
    );
  };
  return { isSkipping: isBusy, skip };
}

interface RowProps {
  member: QueueRow;
  isNext: boolean;
  book: Book;
  isSkipping: boolean;
  canSkip: boolean;
  onSkip: () => void;
}

const STATES = new Map([
  ['confirmed', 'Réservé'],
  ['waiting', 'En attente'],
  ['accepted', 'Acceptée'],
  ['pending', 'Demande envoyée'],
]);

function QueueMemberRow({ member, isNext, book, isSkipping, canSkip, onSkip }: RowProps) {
  const { borrower_uuid: userUuid, borrower_phone: phone, status } = member;
  const name = member.borrower_name || 'Membre';
  const heading = `#${member.queue_position ?? ''} — ${name}`;
  if (!userUuid) return <Text style={texts.muted}>{heading}</Text>;

  const isConfirmed = status === 'confirmed';
  const expiry = isConfirmed && shortMoment(member.queue_expires_at);
  const news = isConfirmed
    ? 'Votre réservation est confirmée — quand souhaitez-vous récupérer le livre ? '
    : "Vous êtes en file d'attente pour ce livre. ";
  return (
    <View style={[styles.block, isNext && styles.next]}>
      <View style={styles.member}>
        <Avatar uri={member.borrower_avatar_url} name={name} size={32} userUuid={userUuid} />
        <View style={layout.lines}>
          {isNext && <StatusBadge variant="gold" label="Suivant" />}
          <Text style={texts.strong}>{heading}</Text>
          <Text style={texts.fine}>
            {(STATES.get(status) ?? 'En file') + (expiry ? ` · expire le ${expiry}` : '')}
          </Text>
          <IconLine icon="map-pin" text={member.borrower_city} />
        </View>
      </View>
      <View style={styles.buttons}>
        <View style={styles.phone}>
          <PhoneLink phone={phone} name={name} />
        </View>
        {isConfirmed && !!member.can_skip && (
          <Button
            size="card"
            look="dangerOutline"
            icon="arrow-right"
            label={isSkipping ? '…' : 'Passer'}
            accessibilityLabel={`Passer ${name} — le membre suivant sera notifié`}
            disabled={!canSkip}
            onPress={onSkip}
          />
        )}
        <ContactButton
          accessibilityLabel={`Contacter ${name}`}
          userUuid={userUuid}
          name={name}
          bookUuid={book.uuid}
          message={greeting(name, book.title, book.author ?? '') + news}
        />
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  free: { color: Colors.success, fontFamily: Typography.sansMedium },
  block: {
    gap: Spacing.sm,
    padding: 12,
    ...frame(),
  },
  next: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldCard },
  member: { flexDirection: 'row', gap: Spacing.sm + 2 },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: Spacing.sm,
  },
  phone: { flexGrow: 1 },
}));
