import { Text, View } from 'react-native';

import type { Borrow } from '../../../api/borrows';
import { ActionButton } from '../../../components/buttons/ActionButton';
import { Avatar } from '../../../components/members/Avatar';
import { Card } from '../../../components/lists/Card';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { greeting } from '../shared/bookNames';
import { requestFacts } from '../shared/requestFacts';
import type { Contact } from '../shared/useWriteAboutBook';
import { BookLine } from './BookLine';
import { FollowNotice } from '../shared/FollowNotice';
import { IconLine } from '../shared/IconLine';
import { PhoneNumber } from '../shared/PhoneNumber';

interface Props {
  request: Borrow;
  /** Of the request for which a code is on its way. */
  codeUuid: string | null;
  onContact: (contact: Contact) => void;
  onHandOver: () => void;
  onPostpone: () => void;
}

/** A member asks for a book that this one holds. */
export function IncomingRequestCard(props: Props) {
  const { request, codeUuid, onContact, onHandOver, onPostpone } = props;
  const { t } = useLanguage();
  const { isOffline } = useOfflineDisabled();
  const facts = requestFacts(request);
  const { title, author, name, memberUuid, phone, message } = facts;
  const shownName = name || 'Membre';
  const spokenName = name || 'le demandeur';

  return (
    <Card style={[styles.card, !facts.isTransmitted && styles.awaited]}>
      <BookLine
        title={title}
        author={author}
        coverUrl={request.cover_url}
        coverExternal={request.cover_external}
      >
        {facts.age > 0 && (
          <Text style={styles.small}>{t('borrows.incomingSince', { n: facts.age })}</Text>
        )}
      </BookLine>
      <View style={styles.member}>
        <Avatar
          uri={request.borrower_avatar_url}
          name={shownName}
          size={32}
          userUuid={memberUuid}
        />
        <View style={styles.details}>
          <Text style={styles.name}>{shownName}</Text>
          <IconLine icon="map-pin" text={facts.depot} />
          <PhoneNumber phone={phone} accessibilityLabel={`Appeler ${spokenName} au ${phone}`} />
          <IconLine icon="map-pin" text={facts.address} numberOfLines={2} />
          {memberUuid && (
            <ActionButton
              icon="message-circle"
              label="Contacter"
              accessibilityLabel={`Contacter ${spokenName} par message`}
              onPress={() =>
                onContact({
                  userUuid: memberUuid,
                  name: shownName,
                  bookUuid: request.book_uuid,
                  message: greeting(name, title, author),
                })
              }
              style={styles.contact}
            />
          )}
        </View>
      </View>
      {message ? (
        <Text numberOfLines={2} style={styles.message}>{`« ${message} »`}</Text>
      ) : null}
      {facts.isTransmitted && <FollowNotice text={t('borrows.incomingTransmittedHint')} />}
      <View style={styles.buttons}>
        <ActionButton
          look="gold"
          icon="qr-code"
          label={t('borrows.qrHandoverBtn')}
          accessibilityLabel={`${t('borrows.qrHandoverBtn')} — ${title}`}
          busy={codeUuid === request.uuid}
          disabled={!!codeUuid}
          onPress={onHandOver}
          style={styles.button}
        />
        {!facts.isTransmitted && (
          <ActionButton
            icon="clock"
            label={t('borrows.notRightNow')}
            accessibilityLabel={`${t('borrows.notRightNow')} — ${title}`}
            disabled={isOffline}
            onPress={onPostpone}
            style={styles.button}
          />
        )}
      </View>
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 12, marginBottom: 0 },
  awaited: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldBg },
  small: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 12 },
  member: { flexDirection: 'row', gap: Spacing.sm + 2 },
  details: { flex: 1 },
  name: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 14, lineHeight: 20 },
  message: {
    color: Colors.text,
    fontFamily: Typography.sans,
    fontSize: 13,
    fontStyle: 'italic',
    lineHeight: 19,
  },
  contact: { alignSelf: 'flex-start', marginTop: 6 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.sm },
  button: { flexGrow: 1 },
}));
