import { Text, View } from 'react-native';

import type { Borrow } from '../../../api/borrows';
import { Button } from '../../../components/buttons/Button';
import { ProgressBar } from '../../../components/figures/ProgressBar';
import { Card } from '../../../components/lists/Card';
import { Notice } from '../../../components/notices/Notice';
import { useTimed } from '../../../hooks/useTimed';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { OneLineText } from '../../../platform/views/OneLineText';
import { tint } from '../../../theme/palettes';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { formatDate } from '../../../utils/dates';
import { haptic } from '../../../utils/haptic';
import { loanAuthor, loanTitle } from '../shared/loanTexts';
import {
  daysColor,
  daysLeft,
  isRunning,
  queueCountOf,
  remainingShare,
  URGENT_DAYS,
} from './loanState';

interface Props {
  loan: Borrow;
  isBusy: boolean;
  onShowActions: () => void;
  onReturn: () => void;
}

export function LoanToReturnCard({ loan, isBusy, onShowActions, onReturn }: Props) {
  const { t } = useLanguage();
  const { status, relay_deadline, due_date, owner_name } = loan;
  const isInGrace = status === 'relay_pending';
  const isHandedOver = isInGrace || isRunning(loan);
  const title = loanTitle(loan);
  const author = loanAuthor(loan);
  const waiting = queueCountOf(loan);
  const isWaitedFor = waiting > 0;
  const canPassOn = isWaitedFor && isRunning(loan);
  const days = useTimed((now) => daysLeft(loan, isInGrace ? relay_deadline : due_date, now));
  const color = daysColor(days);
  const press = (open: () => void) => () => {
    void haptic('light');
    open();
  };

  return (
    <Card style={[styles.card, isInGrace && styles.grace]}>
      <LoanNotices loan={loan} days={days} isWaitedFor={isWaitedFor} />
      <View style={styles.row}>
        <View style={layout.lines}>
          <Text style={texts.heading}>{title}</Text>
          {author ? <Text style={texts.small}>{author}</Text> : null}
          {owner_name ? (
            <Text style={texts.small}>
              {t('borrows.lent_by')} <Text style={texts.accent}>{owner_name}</Text>
            </Text>
          ) : null}
        </View>
        <View style={[styles.days, { borderColor: tint(color, 0.3) }]}>
          <Text style={[styles.count, { color }]}>{t('borrows.days', { n: Math.abs(days) })}</Text>
          <OneLineText style={texts.fine}>
            {t(
              days < 0
                ? 'borrows.days_late'
                : isInGrace
                  ? 'borrows.relay'
                  : 'borrows.days_remaining',
            )}
          </OneLineText>
        </View>
      </View>
      <ProgressBar
        percent={100 * remainingShare(loan, days)}
        height={4}
        color={color}
        trackColor={Colors.borderFaint}
      />
      <Button
        icon={canPassOn ? 'send' : 'chevron-right'}
        label={canPassOn ? 'Transférer au suivant' : 'Rendre au relais'}
        accessibilityLabel={`Actions pour ${title}`}
        loading={isBusy}
        onPress={press(waiting === 0 && isHandedOver ? onReturn : onShowActions)}
      />
      {(status === 'return_pending' || (isHandedOver && isWaitedFor)) && (
        <Button
          size="card"
          look="outline"
          icon="clock"
          label={t('borrows.relay_avail_btn')}
          endIcon="chevron-right"
          accessibilityLabel={`Voir les relais disponibles à une date pour rendre « ${title} »`}
          accessibilityHint="Choisissez une date et une heure : chaque relai affiche son statut d'ouverture (ouvert, fermé, sur rendez-vous)."
          onPress={press(onReturn)}
        />
      )}
    </Card>
  );
}

interface NoticesProps {
  loan: Borrow;
  days: number;
  isWaitedFor: boolean;
}

function LoanNotices({ loan, days, isWaitedFor }: NoticesProps) {
  const { t, lang } = useLanguage();
  const { status, relay_deadline, original_lender_name } = loan;
  const advice =
    days === 0 ? 'Passez-le au suivant ou rendez-le.' : 'Pensez à le passer au suivant.';
  const lender = original_lender_name ? ` (prêteur : ${original_lender_name})` : '';
  const dayAndMonth = { weekday: undefined, year: undefined };
  return (
    <>
      {isRunning(loan) && days <= URGENT_DAYS && (
        <Notice
          tone="red"
          icon="alert-triangle"
          title={urgencyText(days)}
          text={isWaitedFor ? advice : null}
        />
      )}
      {status === 'relay_pending' && (
        <Notice
          tone="warning"
          icon="clock"
          title={`${t('borrows.grace_period')} ${formatDate(relay_deadline, dayAndMonth, lang)}`}
        />
      )}
      {loan.is_retroactive === 1 && (
        <Notice tone="info" icon="info" title={t('borrows.retroactive_loan') + lender} />
      )}
      {!!loan.pickup_depot_id && status !== 'relay_pending' && (
        <Notice tone="green" icon="map-pin" title={t('borrows.relay_pickup')} />
      )}
    </>
  );
}

function urgencyText(days: number): string {
  if (days === 0) return "À rendre aujourd'hui !";
  return days < 0 ? `En retard de ${-days}j` : `Plus que ${days}j avant l'échéance`;
}

const styles = themedStyles(() => ({
  card: { gap: 12 },
  grace: { borderColor: Colors.warningBorder, backgroundColor: Colors.warningCard },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  days: {
    minWidth: 64,
    maxWidth: 120,
    alignItems: 'center',
    paddingHorizontal: Spacing.sm,
    paddingVertical: 6,
    borderWidth: 1,
    borderRadius: Radius.md,
  },
  count: { fontFamily: Typography.sansBold, fontSize: 20 },
}));
