import { useState } from 'react';
import { Text, View } from 'react-native';

import type { Borrow } from '../../../api/borrows';
import { Button } from '../../../components/buttons/Button';
import { Card } from '../../../components/lists/Card';
import { Avatar } from '../../../components/members/Avatar';
import { IconLine } from '../../../components/texts/IconLine';
import { ShortText } from '../../../components/texts/ShortText';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { useTimed } from '../../../hooks/useTimed';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { FollowNotice } from '../shared/FollowNotice';
import { daysSince, requestFacts } from '../shared/loanTexts';
import { RequesterContact } from '../shared/RequesterContact';
import { UnavailableSheet } from '../shared/UnavailableSheet';
import { BorrowsSection } from './BorrowsSection';
import { CardBook } from './CardBook';
import { useHandoverCode } from './useHandoverCode';

export function IncomingRequests({ requests }: { requests: Borrow[] }) {
  const { t } = useLanguage();
  const { isAsking, handOver } = useHandoverCode();
  const [postponed, setPostponed] = useState<Borrow | null>(null);
  return (
    <>
      {requests.length > 0 && (
        <BorrowsSection title={`${t('borrows.incomingTitle')} (${requests.length})`}>
          {requests.map((request) => (
            <IncomingRequestCard
              key={request.uuid}
              request={request}
              isBusy={isAsking(request.uuid)}
              disabled={isAsking()}
              onHandOver={() => void handOver(request)}
              onPostpone={() => setPostponed(request)}
            />
          ))}
        </BorrowsSection>
      )}
      <UnavailableSheet request={postponed} onClose={() => setPostponed(null)} />
    </>
  );
}

interface CardProps {
  request: Borrow;
  isBusy: boolean;
  disabled: boolean;
  onHandOver: () => void;
  onPostpone: () => void;
}

function IncomingRequestCard({ request, isBusy, disabled, onHandOver, onPostpone }: CardProps) {
  const { t } = useLanguage();
  const { isOffline } = useOfflineDisabled();
  const { title, author, name, memberUuid, depot, message, isTransmitted } = requestFacts(request);
  const age = useTimed((now) => daysSince(request.created_at, now));
  const shownName = name || 'Membre';
  return (
    <Card style={[styles.card, !isTransmitted && styles.awaited]}>
      <CardBook book={request} title={title} author={author}>
        {age > 0 && <Text style={texts.fine}>{t('borrows.incomingSince', { n: age })}</Text>}
      </CardBook>
      <View style={styles.member}>
        <Avatar
          uri={request.borrower_avatar_url}
          name={shownName}
          size={32}
          userUuid={memberUuid}
        />
        <View style={layout.fill}>
          <Text style={texts.strong}>{shownName}</Text>
          <IconLine icon="map-pin" text={depot} />
          <RequesterContact request={request} unnamed="Membre" unnamedSpoken="le demandeur" />
        </View>
      </View>
      {message ? (
        <ShortText lines={2} style={[texts.muted, styles.message]}>{`« ${message} »`}</ShortText>
      ) : null}
      {isTransmitted && <FollowNotice text={t('borrows.incomingTransmittedHint')} />}
      <View style={layout.wrap}>
        <Button
          size="card"
          icon="qr-code"
          label={t('borrows.qrHandoverBtn')}
          accessibilityLabel={`${t('borrows.qrHandoverBtn')} — ${title}`}
          loading={isBusy}
          disabled={disabled}
          onPress={onHandOver}
          style={styles.button}
        />
        {!isTransmitted && (
          <Button
            size="card"
            look="outline"
            icon="clock"
            label={t('borrows.notRightNow')}
            accessibilityLabel={`${t('borrows.notRightNow')} — ${title}`}
            disabled={isOffline}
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
  awaited: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldCard },
  member: { flexDirection: 'row', gap: Spacing.sm + 2 },
  message: { color: Colors.text, ...texts.italic },
  button: { flexGrow: 1 },
}));
