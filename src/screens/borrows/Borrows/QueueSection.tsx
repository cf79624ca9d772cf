import { ActivityIndicator, Text, View } from 'react-native';

import { isSet } from '../../../api/auth';
import type { Book, BookQueue, QueueRow } from '../../../api/books';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import type { Contact } from '../shared/useWriteAboutBook';
import { QueueMemberRow } from './QueueMemberRow';
import { SheetHeading } from './SheetHeading';

interface Props {
  book: Book;
  queue?: BookQueue;
  isLoading: boolean;
  skippingUuid: string | null;
  onSkip: (member: QueueRow) => void;
  onContact: (contact: Contact) => void;
}

const MOST_SHOWN = 5;
const SKIP_NOTE =
  "Relais : vous stockez un exemplaire réservé. «\u00a0Passer\u00a0» retire le tour d'un membre qui ne se manifeste pas — il est notifié et peut rejoindre la file ; le membre suivant est prévenu immédiatement.";

const plural = (count: number) => (count > 1 ? 's' : '');

/** Whether the book can be had at once, or who waits for it. */
export function QueueSection(props: Props) {
  const { queue, isLoading } = props;
  const isFree = !!queue && queue.copiesAvailable > 0 && !queue.totalInQueue;
  return (
    <View style={styles.section}>
      <SheetHeading>{isFree && !isLoading ? 'Disponibilité' : "File d'attente"}</SheetHeading>
      {isLoading ? (
        <View style={styles.loading}>
          <ActivityIndicator size="small" color={Colors.gold} />
          <Text style={styles.text}>Chargement…</Text>
        </View>
      ) : queue ? (
        <Queue {...props} queue={queue} isFree={isFree} />
      ) : (
        <Text style={styles.text}>{"Information sur la file d'attente indisponible."}</Text>
      )}
    </View>
  );
}

function Queue(props: Props & { queue: BookQueue; isFree: boolean }) {
  const { book, queue, isFree, skippingUuid, onSkip, onContact } = props;
  const { copiesAvailable: free, totalInQueue: waiting, queueMembers: members } = queue;
  if (isFree) {
    const s = plural(free);
    return (
      <Text style={[styles.text, styles.free]}>
        {`✓ ${free} exemplaire${s} disponible${s} — pas de file d'attente.`}
      </Text>
    );
  }
  if (!waiting) return <Text style={styles.text}>{"Aucun membre en file d'attente."}</Text>;
  const unseen = (members?.length ?? 0) - MOST_SHOWN;
  return (
    <>
      <Text style={[styles.text, styles.waiting]}>
        {`⏳ ${waiting} membre${plural(waiting)} en attente de ce livre.`}
      </Text>
      {isSet(queue.canSkipQueue) && <Text style={[styles.text, styles.note]}>{SKIP_NOTE}</Text>}
      {members?.slice(0, MOST_SHOWN).map((member, index) => (
        <QueueMemberRow
          key={member.borrow_uuid ?? member.uuid ?? index}
          member={member}
          isNext={index === 0}
          book={book}
          skippingUuid={skippingUuid}
          onSkip={() => onSkip(member)}
          onContact={onContact}
        />
      ))}
      {unseen > 0 && <Text style={[styles.text, styles.note]}>{`+ ${unseen} autre(s)…`}</Text>}
    </>
  );
}

const styles = themedStyles(() => ({
  section: { gap: Spacing.sm },
  loading: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  text: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 14, lineHeight: 20 },
  free: { color: Colors.success, fontFamily: Typography.sansMedium },
  waiting: { color: Colors.gold, fontFamily: Typography.sansMedium },
  note: { fontSize: 13, fontStyle: 'italic', lineHeight: 19 },
}));
