import { Text, View } from 'react-native';

import type { Borrow } from '../../../api/borrows';
import { Button } from '../../../components/buttons/Button';
import { Card } from '../../../components/lists/Card';
import { Avatar } from '../../../components/members/Avatar';
import { PhoneLink } from '../../../components/texts/PhoneLink';
import { Roomy } from '../../../components/texts/Roomy';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { ContactButton } from '../shared/ContactButton';
import { FollowNotice } from '../shared/FollowNotice';
import { greeting, isTransmitted, rowAuthor, rowTitle } from '../shared/loanTexts';
import { useCodePage } from '../shared/useCodePage';
import type { Sending } from './AwaitedBooks';
import { CancelButton } from './CancelButton';
import { CardBook } from './CardBook';

interface Props {
  request: Borrow;
  cancelling: Sending;
  onCancel: () => void;
}

export function SentRequestCard({ request, cancelling, onCancel }: Props) {
  const { t } = useLanguage();
  const openCode = useCodePage();
  const { queue_position: rank } = request;
  const title = rowTitle(request);

  const scan = () => {
    void haptic('light');
    openCode({
      mode: 'auto-scan',
      borrowUuid: request.uuid,
      instruction: 'Scannez le QR de remise du detenteur.',
      bookTitle: title,
    });
  };
  return (
    <Card style={styles.card}>
      <CardBook book={request} title={title}>
        {rank ? (
          <Text style={[texts.small, texts.accent]}>{`Position #${rank} en file`}</Text>
        ) : null}
      </CardBook>
      {isTransmitted(request) && <FollowNotice text={t('borrows.borrowerFollowHint')} />}
      <Text style={texts.small}>
        Le detenteur va vous montrer un QR code. Scannez-le pour recevoir le livre.
      </Text>
      <View style={layout.stack}>
        <Button
          size="card"
          icon="scan-line"
          label="Scanner le QR de remise"
          accessibilityLabel={`Scanner le QR de remise pour ${title}`}
          onPress={scan}
        />
        <CancelButton
          label="Annuler la demande"
          spoken={`Annuler la demande d'emprunt pour ${title}`}
          cancelling={cancelling}
          onPress={onCancel}
        />
      </View>
      <Holder request={request} />
    </Card>
  );
}

function Holder({ request }: { request: Borrow }) {
  const { holder_uuid, holder_phone } = request;
  const name = request.holder_name || request.owner_name;
  const userUuid = holder_uuid || request.owner_uuid;
  if (!name && !userUuid) return null;
  return (
    <View style={styles.holder}>
      <Avatar uri={request.holder_avatar_url} name={name} size={32} userUuid={userUuid} />
      <Roomy>
        <Text style={texts.medium}>{name}</Text>
        <PhoneLink phone={holder_phone} name={name} />
      </Roomy>
      {userUuid && !request.holder_is_org && (
        <ContactButton
          accessibilityLabel={`Contacter ${name || 'le détenteur'}`}
          userUuid={userUuid}
          name={name || 'le détenteur'}
          bookUuid={request.book_uuid}
          message={greeting(name || '', rowTitle(request), rowAuthor(request))}
        />
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  card: {
    gap: 12,
    borderColor: Colors.goldBorder,
    backgroundColor: Colors.goldCard,
  },
  holder: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: Spacing.sm + 2,
    paddingTop: 12,
    borderTopWidth: 1,
    borderTopColor: Colors.borderFaint,
  },
}));
