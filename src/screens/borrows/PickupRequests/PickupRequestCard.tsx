import { View } from 'react-native';

import type { Borrow } from '../../../api/borrows';
import { TitleAndAuthor } from '../../../components/book/TitleAndAuthor';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { Card } from '../../../components/lists/Card';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { IconLine } from '../../../components/texts/IconLine';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { haptic } from '../../../utils/haptic';
import { FollowNotice } from '../shared/FollowNotice';
import { requestFacts, shortDate } from '../shared/loanTexts';
import { RequesterContact } from '../shared/RequesterContact';

interface Props {
  request: Borrow;
  isAtRelayPoint: boolean;
  isBusy: boolean;
  disabled: boolean;
  onHandOver: () => void;
  onPostpone: () => void;
}

export function PickupRequestCard({
  request,
  isAtRelayPoint,
  isBusy,
  disabled,
  onHandOver,
  onPostpone,
}: Props) {
  const { t } = useLanguage();
  const { title, author, name, depot, isTransmitted } = requestFacts(request);
  const shownTitle = title || 'Livre sans titre';
  const date = shortDate(request.created_at);
  return (
    <Card style={styles.card}>
      <View>
        <TitleAndAuthor look="heading" title={shownTitle} author={author} />
      </View>
      <View>
        <IconLine icon="user" text={name || 'Emprunteur inconnu'} />
        <RequesterContact request={request} unnamed="Emprunteur" unnamedSpoken="l'emprunteur" />
      </View>
      <View style={styles.facts}>
        <IconLine icon="calendar" text={date && `Demandé le ${date}`} />
        <IconLine icon="map-pin" text={depot} />
        <StatusBadge
          size="md"
          icon={isAtRelayPoint ? 'package' : 'handshake'}
          label={isAtRelayPoint ? 'Récupération au point relais' : 'Remise en main propre'}
        />
      </View>
      {isTransmitted && <FollowNotice text={t('borrows.incomingTransmittedHint')} />}
      <View style={layout.wrap}>
        <GoldButton
          icon="qr-code"
          label="Générer QR de remise"
          busyLabel="Génération…"
          accessibilityLabel={`Générer le QR de remise pour ${shownTitle}`}
          loading={isBusy}
          disabled={disabled}
          onPress={onHandOver}
          style={styles.button}
        />
        {!isTransmitted && (
          <OutlineButton
            icon="clock"
            label={t('borrows.notRightNow')}
            accessibilityLabel={`${t('borrows.notRightNow')} — ${title || 'cette demande'}`}
            onPress={() => {
              void haptic('light');
              onPostpone();
            }}
            style={styles.button}
          />
        )}
      </View>
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 12 },
  facts: { gap: 6 },
  button: { flexGrow: 1 },
}));
