import { Text, View } from 'react-native';

import type { Reservation } from '../../../api/borrows';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { IconLine } from '../../../components/texts/IconLine';
import { useTimed } from '../../../hooks/useTimed';
import type { Translate } from '../../../i18n/createTranslate';
import type { TranslationKey } from '../../../i18n/fr';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { OneLineText } from '../../../platform/views/OneLineText';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { toneColors, type Tone } from '../../../theme/tones';
import { formatDate } from '../../../utils/dates';
import { HOUR } from '../../../utils/durations';
import { rowAuthor, rowTitle } from '../shared/loanTexts';
import type { Sending } from './AwaitedBooks';
import { CancelButton } from './CancelButton';
import { CardBook } from './CardBook';

interface State {
  label: TranslationKey;
  tone: Tone;
}

const STATES = new Map<string, State>([
  ['waiting', { label: 'borrows.status_waiting', tone: 'gold' }],
  ['confirmed', { label: 'borrows.status_confirmed', tone: 'success' }],
  ['cancelled', { label: 'borrows.status_cancelled', tone: 'danger' }],
  ['expired', { label: 'borrows.status_expired', tone: 'danger' }],
  ['converted', { label: 'borrows.status_converted', tone: 'info' }],
]);
const IN_PROCESS: State = { label: 'borrows.status_processing', tone: 'gold' };

interface Props {
  reservation: Reservation;
  confirming: Sending;
  cancelling: Sending;
  onConfirm: () => void;
  onCancel: () => void;
}

export function ReservationCard(props: Props) {
  const { reservation, confirming, cancelling, onConfirm, onCancel } = props;
  const { t, lang } = useLanguage();
  const { status, owner_name, queue_position: place, created_at } = reservation;
  const title = rowTitle(reservation);
  const isConfirmed = status === 'confirmed';
  const state = STATES.get(status) ?? IN_PROCESS;
  const colors = toneColors(state.tone);

  return (
    <Card style={[styles.card, isConfirmed && styles.confirmed]}>
      {isConfirmed && <TurnBanner expiresAt={reservation.expires_at} />}
      <CardBook
        book={reservation}
        title={title}
        author={rowAuthor(reservation)}
        end={
          place ? (
            <View style={[styles.place, { borderColor: colors.frame }]}>
              <Text style={[styles.rank, { color: colors.text }]}>{`#${place}`}</Text>
              <OneLineText style={texts.fine}>{t('borrows.file_label')}</OneLineText>
            </View>
          ) : null
        }
      >
        {owner_name ? (
          <Text style={texts.small}>
            {t('borrows.owner_label')} : <Text style={texts.accent}>{owner_name}</Text>
          </Text>
        ) : null}
        <StatusBadge label={t(state.label)} variant={state.tone} style={styles.state} />
      </CardBook>
      {status === 'waiting' && !!place && <IconLine icon="users" text={waitingText(place, t)} />}
      <Text style={texts.small}>
        {`${t('borrows.reserved_on')} ${formatDate(created_at, { weekday: undefined }, lang)}`}
      </Text>
      <View style={layout.wrap}>
        {isConfirmed && (
          <Button
            needsNetwork
            size="card"
            look="green"
            icon="check"
            label={t('borrows.confirm')}
            offlineLabel={t('borrows.offline')}
            accessibilityLabel={`Confirmer l'emprunt de "${title}"`}
            loading={confirming === 'this'}
            disabled={!!confirming}
            onPress={onConfirm}
            style={styles.button}
          />
        )}
        <CancelButton
          label={t('borrows.cancel')}
          spoken={`Annuler la réservation de "${title}"`}
          cancelling={cancelling}
          onPress={onCancel}
          style={styles.button}
        />
      </View>
    </Card>
  );
}

function waitingText(place: number, t: Translate): string {
  if (place <= 1) return t('borrows.queue_first_note');
  const ahead = place - 1;
  const noun = t(ahead === 1 ? 'borrows.queue_member' : 'borrows.queue_members');
  return `${ahead} ${noun} ${t('borrows.queue_pos_note')}.`;
}

const hoursUntil = (date: string, now: number) =>
  Math.max(0, Math.ceil((Date.parse(date) - now) / HOUR));

function TurnBanner({ expiresAt }: { expiresAt?: string | null }) {
  const { t } = useLanguage();
  const hours = useTimed((now) => (expiresAt ? hoursUntil(expiresAt, now) : null));
  const countdown = hours === 0 ? t('borrows.expired') : `${hours}${t('borrows.hours_to_confirm')}`;
  return (
    <View style={styles.turn}>
      <Icon name="bell" size={16} color={Colors.success} />
      <Text style={[texts.muted, styles.turnText]}>
        {t('borrows.its_your_turn') + (hours === null ? '' : ` · ${countdown}`)}
      </Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 12 },
  confirmed: { borderWidth: 1.5, borderColor: Colors.green },
  turn: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    padding: Spacing.sm + 2,
    borderRadius: Radius.sm,
    backgroundColor: Colors.successCard,
  },
  turnText: { flex: 1, color: Colors.success, fontFamily: Typography.sansBold },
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
  button: { flexGrow: 1 },
}));
