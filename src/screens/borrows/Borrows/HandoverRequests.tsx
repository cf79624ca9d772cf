import { Text, View } from 'react-native';

import type { Book } from '../../../api/books';
import type { Borrow } from '../../../api/borrows';
import { Button } from '../../../components/buttons/Button';
import { Avatar } from '../../../components/members/Avatar';
import { IconLine } from '../../../components/texts/IconLine';
import { PhoneLink } from '../../../components/texts/PhoneLink';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';
import { formatDate } from '../../../utils/dates';
import { ContactButton } from '../shared/ContactButton';
import { greeting, requestFacts } from '../shared/loanTexts';
import { BorrowsSection } from './BorrowsSection';
import { useHandoverCode } from './useHandoverCode';

interface Props {
  book: Book;
  requests: Borrow[];
}

export function HandoverRequests({ book, requests }: Props) {
  const { isAsking, handOver } = useHandoverCode(book.uuid);
  return (
    <BorrowsSection title={`Demandeur(s) en attente (${requests.length})`}>
      {requests.map((request) => {
        const { memberUuid, title, author, ...facts } = requestFacts(request);
        const name = facts.name || 'Membre';
        return (
          <View key={request.uuid} style={styles.block}>
            <Requester request={request} name={name} userUuid={memberUuid} />
            <View style={layout.wrap}>
              {memberUuid && (
                <ContactButton
                  accessibilityLabel={`Contacter ${request.borrower_name || 'le demandeur'}`}
                  userUuid={memberUuid}
                  name={name}
                  bookUuid={request.book_uuid}
                  message={greeting(name, book.title || title, book.author || author)}
                  style={styles.button}
                />
              )}
              <Button
                size="card"
                icon="qr-code"
                label="QR de remise"
                accessibilityLabel={`Générer le QR de remise pour ${request.borrower_name || "l'emprunteur"}`}
                loading={isAsking(request.uuid)}
                disabled={isAsking()}
                onPress={() => void handOver(request)}
                style={styles.button}
              />
            </View>
          </View>
        );
      })}
    </BorrowsSection>
  );
}

interface RequesterProps {
  request: Borrow;
  name: string;
  userUuid?: string;
}

function Requester({ request, name, userUuid }: RequesterProps) {
  const { created_at, borrower_phone, borrower_city, borrower_avatar_url } = request;
  const date = formatDate(created_at, { weekday: undefined, month: 'short', year: undefined });
  return (
    <View style={styles.member}>
      <Avatar uri={borrower_avatar_url} name={name} size={44} userUuid={userUuid} />
      <View style={layout.fill}>
        <Text style={texts.strong}>{name}</Text>
        <PhoneLink phone={borrower_phone} accessibilityLabel={`Appeler ${name}`} />
        <IconLine icon="map-pin" text={borrower_city} />
        <IconLine icon="calendar" text={date} />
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
    backgroundColor: Colors.goldCard,
  },
  member: { flexDirection: 'row', gap: 12 },
  button: { flexGrow: 1 },
}));
