import { Text, View } from 'react-native';

import type { Reservation } from '../../../api/borrows';
import { ActionButton } from '../../../components/buttons/ActionButton';
import { Card } from '../../../components/lists/Card';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { toneColors } from '../../../components/notices/tones';
import { Icon } from '../../../components/icons/Icon';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import type { Translate } from '../../../i18n/createTranslate';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { OneLineText } from '../../../platform/OneLineText';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { formatDate } from '../../../utils/dates';
import { hoursUntil } from './hoursUntil';
import { rowAuthor, rowTitle } from '../shared/bookNames';
import { statusConfig } from './statusConfig';
import { BookLine } from './BookLine';
import { CancelButton } from './CancelButton';
import { IconLine } from '../shared/IconLine';

interface Props {
  reservation: Reservation;
  /** Of what is being cancelled or confirmed, this or another. */
  cancellingUuid: string | null;
  confirmingUuid: string | null;
  onConfirm: () => void;
  onCancel: () => void;
}

function waitingText(place: number, t: Translate): string {
  if (place <= 1) return t('borrows.queue_first_note');
  const ahead = place - 1;
  const noun = t(ahead === 1 ? 'borrows.queue_member' : 'borrows.queue_members');
  return `${ahead} ${noun} ${t('borrows.queue_pos_note')}.`;
}

/** A place in a title's queue. */
export function ReservationCard(props: Props) {
  const { reservation, cancellingUuid, onCancel } = props;
  const { t } = useLanguage();
  const { uuid, status, owner_name, queue_position: place, created_at } = reservation;
  const title = rowTitle(reservation);
  const isConfirmed = status === 'confirmed';
  const state = statusConfig(status);
  const colors = toneColors(state.tone);

  return (
    <Card style={[styles.card, isConfirmed && styles.confirmed]}>
      {isConfirmed && <TurnBanner expiresAt={reservation.expires_at} />}
      <BookLine
        title={title}
        author={rowAuthor(reservation)}
        coverUrl={reservation.cover_url}
        coverExternal={reservation.cover_external}
        end={
          place ? (
            <View style={[styles.place, { borderColor: colors.frame }]}>
              <Text style={[styles.rank, { color: colors.text }]}>{`#${place}`}</Text>
              <OneLineText style={styles.unit}>{t('borrows.file_label')}</OneLineText>
            </View>
          ) : null
        }
      >
        {owner_name ? (
          <Text style={styles.text}>
            {t('borrows.owner_label')} : <Text style={styles.owner}>{owner_name}</Text>
          </Text>
        ) : null}
        <StatusBadge label={t(state.label)} variant={state.tone} style={styles.state} />
      </BookLine>
      {status === 'waiting' && !!place && <IconLine icon="users" text={waitingText(place, t)} />}
      <Text style={styles.text}>
        {`${t('borrows.reserved_on')} ${formatDate(created_at, { weekday: undefined })}`}
      </Text>
      <View style={styles.buttons}>
        {isConfirmed && <ConfirmButton {...props} title={title} />}
        <CancelButton
          label={t('borrows.cancel')}
          spoken={`Annuler la réservation de "${title}"`}
          uuid={uuid}
          cancellingUuid={cancellingUuid}
          onPress={onCancel}
          style={styles.button}
        />
      </View>
    </Card>
  );
}

function TurnBanner({ expiresAt }: { expiresAt?: string | null }) {
  const { t } = useLanguage();
  const hours = expiresAt ? hoursUntil(expiresAt) : null;
  const countdown = hours === 0 ? t('borrows.expired') : `${hours}${t('borrows.hours_to_confirm')}`;
  return (
    <View style={styles.turn}>
      <Icon name="bell" size={16} color={Colors.success} />
      <Text style={styles.turnText}>
        {t('borrows.its_your_turn') + (hours === null ? '' : ` · ${countdown}`)}
      </Text>
    </View>
  );
}

function ConfirmButton({ reservation, title, confirmingUuid, onConfirm }: Props & { title: string }) {
  const { t } = useLanguage();
  const { isOffline } = useOfflineDisabled();
  const spoken = `Confirmer l'emprunt de "${title}"`;
  return (
    <ActionButton
      look="green"
      icon="check"
      label={t(isOffline ? 'borrows.offline' : 'borrows.confirm')}
      accessibilityLabel={isOffline ? `${spoken} (indisponible hors connexion)` : spoken}
      busy={confirmingUuid === reservation.uuid}
      disabled={isOffline || !!confirmingUuid}
      onPress={onConfirm}
      style={styles.button}
    />
  );
}

const styles = themedStyles(() => ({
  card: { gap: 12, marginBottom: 0 },
  confirmed: { borderWidth: 1.5, borderColor: Colors.green },
  turn: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    padding: Spacing.sm + 2,
    borderRadius: Radius.sm,
    backgroundColor: Colors.successBg,
  },
  turnText: {
    flex: 1,
    color: Colors.success,
    fontFamily: Typography.sansBold,
    fontSize: 14,
    lineHeight: 20,
  },
  text: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
  owner: { color: Colors.gold, fontFamily: Typography.sansMedium },
  state: { marginTop: Spacing.xs },
  place: {
    alignSelf: 'flex-start',
    minWidth: 48,
    alignItems: 'center',
    paddingHorizontal: Spacing.sm,
    paddingVertical: Spacing.xs,
    borderWidth: 1,
    borderRadius: Radius.sm,
  },
  rank: { fontFamily: Typography.sansBold, fontSize: 17 },
  unit: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 11 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.sm },
  button: { flexGrow: 1 },
}));
