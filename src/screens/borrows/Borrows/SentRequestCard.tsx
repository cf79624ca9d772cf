import { Text, View } from 'react-native';

import { isSet } from '../../../api/auth';
import type { Borrow } from '../../../api/borrows';
import { ActionButton } from '../../../components/buttons/ActionButton';
import { Avatar } from '../../../components/members/Avatar';
import { Card } from '../../../components/lists/Card';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { greeting, rowAuthor, rowTitle } from '../shared/bookNames';
import { isTransmitted } from '../shared/requestFacts';
import type { Contact } from '../shared/useWriteAboutBook';
import { BookLine } from './BookLine';
import { CancelButton } from './CancelButton';
import { FollowNotice } from '../shared/FollowNotice';
import { PhoneNumber } from '../shared/PhoneNumber';

interface Props {
  request: Borrow;
  /** Of what is being cancelled, this or another. */
  cancellingUuid: string | null;
  onScan: () => void;
  onCancel: () => void;
  onContact: (contact: Contact) => void;
}

/** The member waits for a book: its holder will show a code. */
export function SentRequestCard({ request, cancellingUuid, onScan, onCancel, onContact }: Props) {
  const { t } = useLanguage();
  const { queue_position: rank } = request;
  const title = rowTitle(request);
  return (
    <Card style={styles.card}>
      <BookLine
        title={title}
        coverUrl={request.cover_url}
        coverExternal={request.cover_external}
      >
        {rank ? <Text style={styles.rank}>{`Position #${rank} en file`}</Text> : null}
      </BookLine>
      {isTransmitted(request) && <FollowNotice text={t('borrows.borrowerFollowHint')} />}
      <Text style={styles.text}>
        Le detenteur va vous montrer un QR code. Scannez-le pour recevoir le livre.
      </Text>
      <View style={styles.buttons}>
        <ActionButton
          look="gold"
          icon="scan-line"
          label="Scanner le QR de remise"
          accessibilityLabel={`Scanner le QR de remise pour ${title}`}
          onPress={onScan}
        />
        <CancelButton
          label="Annuler la demande"
          spoken={`Annuler la demande d'emprunt pour ${title}`}
          uuid={request.uuid}
          cancellingUuid={cancellingUuid}
          onPress={onCancel}
        />
      </View>
      <Holder request={request} onContact={onContact} />
    </Card>
  );
}

function Holder({ request, onContact }: Pick<Props, 'request' | 'onContact'>) {
  const { holder_uuid, holder_phone } = request;
  const name = request.holder_name || request.owner_name;
  const userUuid = holder_uuid || request.owner_uuid;
  if (!name && !userUuid) return null;
  return (
    <View style={styles.holder}>
      <Avatar uri={request.holder_avatar_url} name={name} size={32} userUuid={userUuid} />
      <View style={styles.details}>
        <Text style={styles.name}>{name}</Text>
        <PhoneNumber phone={holder_phone} accessibilityLabel={`Appeler ${name} au ${holder_phone}`} />
      </View>
      {userUuid && !isSet(request.holder_is_org) && (
        <ActionButton
          icon="message-circle"
          label="Contacter"
          accessibilityLabel={`Contacter ${name}`}
          onPress={() =>
            onContact({
              userUuid,
              name: name || 'le détenteur',
              bookUuid: request.book_uuid,
              message: greeting(name || '', rowTitle(request), rowAuthor(request)),
            })
          }
        />
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  card: {
    gap: 12,
    marginBottom: 0,
    borderColor: Colors.goldBorder,
    backgroundColor: Colors.goldBg,
  },
  rank: { color: Colors.gold, fontFamily: Typography.sansBold, fontSize: 13 },
  text: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
  buttons: { gap: Spacing.sm },
  // On a narrow phone the button goes below the name.
  holder: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: Spacing.sm + 2,
    paddingTop: 12,
    borderTopWidth: 1,
    borderTopColor: Colors.borderFaint,
  },
  details: { flexGrow: 1, flexShrink: 1, flexBasis: 150 },
  name: { color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 14, lineHeight: 20 },
}));
