import { Text, View } from 'react-native';

import { isSet } from '../../../api/auth';
import type { Book, QueueRow } from '../../../api/books';
import { ActionButton } from '../../../components/buttons/ActionButton';
import { Avatar } from '../../../components/members/Avatar';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { IconLine } from '../shared/IconLine';
import { PhoneNumber } from '../shared/PhoneNumber';
import { greeting } from '../shared/bookNames';
import { shortMoment } from '../shared/shortDates';
import type { Contact } from '../shared/useWriteAboutBook';

interface Props {
  member: QueueRow;
  /** The first in line. */
  isNext: boolean;
  book: Book;
  skippingUuid: string | null;
  onSkip: () => void;
  onContact: (contact: Contact) => void;
}

const STATES = new Map([
  ['confirmed', 'Réservé'],
  ['waiting', 'En attente'],
  ['accepted', 'Acceptée'],
  ['pending', 'Demande envoyée'],
]);

/** A member who waits for the book. */
export function QueueMemberRow(props: Props) {
  const { member, isNext, book, skippingUuid, onSkip, onContact } = props;
  const { borrower_uuid: userUuid, borrower_phone: phone, status } = member;
  const name = member.borrower_name || 'Membre';
  const heading = `#${member.queue_position ?? ''} — ${name}`;
  if (!userUuid) return <Text style={styles.line}>{heading}</Text>;

  const isConfirmed = status === 'confirmed';
  const expiry = isConfirmed && shortMoment(member.queue_expires_at);
  const isSkipping = !!skippingUuid && skippingUuid === member.borrow_uuid;
  const standing = isConfirmed
    ? 'Votre réservation est confirmée — quand souhaitez-vous récupérer le livre ? '
    : "Vous êtes en file d'attente pour ce livre. ";
  return (
    <View style={[styles.block, isNext && styles.next]}>
      <View style={styles.member}>
        <Avatar uri={member.borrower_avatar_url} name={name} size={32} userUuid={userUuid} />
        <View style={styles.texts}>
          {isNext && <StatusBadge variant="gold" label="Suivant" />}
          <Text style={styles.name}>{heading}</Text>
          <Text style={styles.state}>
            {(STATES.get(status) ?? 'En file') + (expiry ? ` · expire le ${expiry}` : '')}
          </Text>
          <IconLine icon="map-pin" text={member.borrower_city} />
        </View>
      </View>
      <View style={styles.buttons}>
        <View style={styles.phone}>
          <PhoneNumber phone={phone} accessibilityLabel={`Appeler ${name} au ${phone}`} />
        </View>
        {isConfirmed && isSet(member.can_skip) && (
          <ActionButton
            look="danger"
            icon="arrow-right"
            label={isSkipping ? '…' : 'Passer'}
            accessibilityLabel={`Passer ${name} — le membre suivant sera notifié`}
            disabled={!!skippingUuid}
            onPress={onSkip}
          />
        )}
        <ActionButton
          icon="message-circle"
          label="Contacter"
          accessibilityLabel={`Contacter ${name}`}
          onPress={() =>
            onContact({
              userUuid,
              name,
              bookUuid: book.uuid,
              message: greeting(name, book.title, book.author ?? '') + standing,
            })
          }
        />
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  line: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 14, lineHeight: 20 },
  block: {
    gap: Spacing.sm,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  next: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldBg },
  member: { flexDirection: 'row', gap: Spacing.sm + 2 },
  texts: { flex: 1, gap: 2 },
  name: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 14, lineHeight: 20 },
  state: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 12, lineHeight: 17 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: Spacing.sm },
  phone: { flexGrow: 1 },
}));
