import { Text, View } from 'react-native';

import type { Book } from '../../../api/books';
import type { Borrow } from '../../../api/borrows';
import { ActionButton } from '../../../components/buttons/ActionButton';
import { Avatar } from '../../../components/members/Avatar';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { formatDate } from '../../../utils/dates';
import { IconLine } from '../shared/IconLine';
import { PhoneNumber } from '../shared/PhoneNumber';
import { greeting, rowAuthor, rowTitle } from '../shared/bookNames';
import type { Contact } from '../shared/useWriteAboutBook';

interface Props {
  request: Borrow;
  book: Book;
  /** Of the request for which a code is on its way. */
  codeUuid: string | null;
  onHandOver: () => void;
  onContact: (contact: Contact) => void;
}

/** A member to whom the book is to be handed over. */
export function HandoverRequest({ request, book, codeUuid, onHandOver, onContact }: Props) {
  const { borrower_name, borrower_phone: phone } = request;
  const userUuid = request.borrower_user_uuid || request.borrower_uuid;
  const name = borrower_name || request.member_name || 'Membre';
  const date = formatDate(request.created_at, { weekday: undefined, month: 'short', year: undefined });
  return (
    <View style={styles.block}>
      <View style={styles.member}>
        <Avatar uri={request.borrower_avatar_url} name={name} size={44} userUuid={userUuid} />
        <View style={styles.texts}>
          <Text style={styles.name}>{name}</Text>
          <PhoneNumber phone={phone} accessibilityLabel={`Appeler ${name}`} />
          <IconLine icon="map-pin" text={request.borrower_city} />
          <IconLine icon="calendar" text={date} />
        </View>
      </View>
      <View style={styles.buttons}>
        {userUuid && (
          <ActionButton
            icon="message-circle"
            label="Contacter"
            accessibilityLabel={`Contacter ${borrower_name || 'le demandeur'}`}
            onPress={() =>
              onContact({
                userUuid,
                name,
                bookUuid: request.book_uuid,
                message: greeting(
                  name,
                  book.title || rowTitle(request),
                  book.author || rowAuthor(request),
                ),
              })
            }
            style={styles.button}
          />
        )}
        <ActionButton
          look="gold"
          icon="qr-code"
          label="QR de remise"
          accessibilityLabel={`Générer le QR de remise pour ${borrower_name || "l'emprunteur"}`}
          busy={codeUuid === request.uuid}
          disabled={!!codeUuid}
          onPress={onHandOver}
          style={styles.button}
        />
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  block: {
    gap: 12,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldBg,
  },
  member: { flexDirection: 'row', gap: 12 },
  texts: { flex: 1 },
  name: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 15, lineHeight: 21 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.sm },
  button: { flexGrow: 1 },
}));
