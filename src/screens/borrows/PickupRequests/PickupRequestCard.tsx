import { Text, View } from 'react-native';

import type { Borrow } from '../../../api/borrows';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { ActionButton } from '../../../components/buttons/ActionButton';
import { Card } from '../../../components/lists/Card';
import { PageButton } from '../../../components/buttons/PageButton';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { useToast } from '../../../feedback/ToastProvider';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { openConversationSafely } from '../../../utils/conversations';
import { haptic } from '../../../utils/haptic';
import { FollowNotice } from '../shared/FollowNotice';
import { IconLine } from '../shared/IconLine';
import { PhoneNumber } from '../shared/PhoneNumber';
import { greeting } from '../shared/bookNames';
import { requestFacts } from '../shared/requestFacts';
import { shortDate } from '../shared/shortDate';

interface Props {
  request: Borrow;
  /** Handed over at the relay point, not in person. */
  isRelay: boolean;
  isBusy: boolean;
  onHandOver: () => void;
  onPostpone: () => void;
}

/** A member who would like to come for a book. */
export function PickupRequestCard({ request, isRelay, isBusy, onHandOver, onPostpone }: Props) {
  const { t } = useLanguage();
  const navigation = useAppNavigation();
  const { showToast } = useToast();
  const { title, author, name, memberUuid, phone, address, depot, isTransmitted } =
    requestFacts(request);
  const shownTitle = title || 'Livre sans titre';
  const spokenName = name || "l'emprunteur";
  const date = shortDate(request.created_at);

  const write = () => {
    void haptic('light');
    void openConversationSafely(navigation, memberUuid, name || 'Emprunteur', showToast, {
      skipFriendCheck: true,
      bookUuid: request.book_uuid ?? undefined,
      prefillMessage: greeting(name, title, author),
    });
  };
  const postpone = () => {
    void haptic('light');
    onPostpone();
  };
  return (
    <Card style={styles.card}>
      <View>
        <Text numberOfLines={2} style={styles.title}>
          {shownTitle}
        </Text>
        {author ? (
          <Text numberOfLines={1} style={styles.author}>
            {author}
          </Text>
        ) : null}
      </View>
      <View>
        <IconLine icon="user" text={name || 'Emprunteur inconnu'} />
        <PhoneNumber phone={phone} accessibilityLabel={`Appeler ${spokenName} au ${phone}`} />
        <IconLine icon="map-pin" text={address} numberOfLines={2} />
        {memberUuid && (
          <ActionButton
            icon="message-circle"
            label="Contacter"
            accessibilityLabel={`Contacter ${spokenName} par message`}
            onPress={write}
            style={styles.contact}
          />
        )}
      </View>
      <View style={styles.facts}>
        <IconLine icon="calendar" text={date && `Demandé le ${date}`} />
        <IconLine icon="map-pin" text={depot} />
        <StatusBadge
          size="md"
          icon={isRelay ? 'package' : 'handshake'}
          label={isRelay ? 'Récupération au point relais' : 'Remise en main propre'}
        />
      </View>
      {isTransmitted && <FollowNotice text={t('borrows.incomingTransmittedHint')} />}
      <View style={styles.buttons}>
        <PageButton
          icon="qr-code"
          label="Générer QR de remise"
          busyLabel="Génération…"
          accessibilityLabel={`Générer le QR de remise pour ${shownTitle}`}
          loading={isBusy}
          onPress={onHandOver}
          style={styles.button}
        />
        {!isTransmitted && (
          <PageButton
            look="outline"
            icon="clock"
            label={t('borrows.notRightNow')}
            accessibilityLabel={`${t('borrows.notRightNow')} — ${title || 'cette demande'}`}
            onPress={postpone}
            style={styles.button}
          />
        )}
      </View>
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 12, marginBottom: 0 },
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 17, lineHeight: 23 },
  author: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
  contact: { alignSelf: 'flex-start', marginTop: 6 },
  facts: { gap: 6 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.sm },
  button: { flexGrow: 1 },
}));
