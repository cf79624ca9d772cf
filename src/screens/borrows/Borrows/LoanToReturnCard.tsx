import { Text, View } from 'react-native';

import type { Borrow } from '../../../api/borrows';
import { ActionButton } from '../../../components/buttons/ActionButton';
import { Card } from '../../../components/lists/Card';
import { PageButton } from '../../../components/buttons/PageButton';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { OneLineText } from '../../../platform/OneLineText';
import { tint } from '../../../theme/palettes';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { daysColor, daysLeft, queueCountOf, remainingShare } from './loanFacts';
import { loanAuthor, loanTitle } from '../shared/bookNames';
import { LoanNotices } from './LoanNotices';

interface Props {
  loan: Borrow;
  /** Something is being asked for this loan. */
  isBusy: boolean;
  /** What can be done with the book. */
  onShowActions: () => void;
  /** Where it can be brought back. */
  onReturn: () => void;
}

const HANDED_OVER = ['active', 'overdue', 'relay_pending'];

/** A book that the member must give back, or pass on. */
export function LoanToReturnCard({ loan, isBusy, onShowActions, onReturn }: Props) {
  const { t } = useLanguage();
  const { status, relay_deadline, due_date, owner_name } = loan;
  const isInGrace = status === 'relay_pending';
  const isHandedOver = HANDED_OVER.includes(status);
  const title = loanTitle(loan);
  const author = loanAuthor(loan);
  const waiting = queueCountOf(loan);
  const isWaitedFor = waiting > 0;
  const days = daysLeft(loan, isInGrace ? relay_deadline : due_date);
  const color = daysColor(days);
  const share = remainingShare(loan, days);

  return (
    <Card style={[styles.card, isInGrace && styles.grace]}>
      <LoanNotices loan={loan} days={days} isWaitedFor={isWaitedFor} />
      <View style={styles.row}>
        <View style={styles.texts}>
          <Text style={styles.title}>{title}</Text>
          {author ? <Text style={styles.author}>{author}</Text> : null}
          {owner_name ? (
            <Text style={styles.author}>
              {t('borrows.lent_by')} <Text style={styles.owner}>{owner_name}</Text>
            </Text>
          ) : null}
        </View>
        <View style={[styles.days, { borderColor: tint(color, 0.3) }]}>
          <Text style={[styles.count, { color }]}>{`${days}j`}</Text>
          <OneLineText style={styles.unit}>
            {t(isInGrace ? 'borrows.relay' : 'borrows.days_remaining')}
          </OneLineText>
        </View>
      </View>
      <View style={styles.track}>
        {share !== null && (
          <View style={[styles.fill, { width: `${share * 100}%`, backgroundColor: color }]} />
        )}
      </View>
      <PageButton
        icon={isWaitedFor ? 'send' : 'chevron-right'}
        label={isWaitedFor ? 'Transférer au suivant' : 'Rendre au relais'}
        accessibilityLabel={`Actions pour ${title}`}
        loading={isBusy}
        onPress={waiting === 0 && isHandedOver ? onReturn : onShowActions}
      />
      {(status === 'return_pending' || (isHandedOver && isWaitedFor)) && (
        <ActionButton
          icon="clock"
          label={t('borrows.relay_avail_btn')}
          endIcon="chevron-right"
          accessibilityLabel={`Voir les relais disponibles à une date pour rendre « ${title} »`}
          accessibilityHint="Choisissez une date et une heure : chaque relai affiche son statut d'ouverture (ouvert, fermé, sur rendez-vous)."
          onPress={onReturn}
        />
      )}
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 12, marginBottom: 0 },
  grace: { borderColor: Colors.warningBorder, backgroundColor: Colors.warningBg },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  texts: { flex: 1, gap: 2 },
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 17, lineHeight: 23 },
  author: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
  owner: { color: Colors.gold, fontFamily: Typography.sansMedium },
  days: {
    minWidth: 64,
    maxWidth: 96,
    alignItems: 'center',
    paddingHorizontal: Spacing.sm,
    paddingVertical: 6,
    borderWidth: 1,
    borderRadius: Radius.md,
  },
  count: { fontFamily: Typography.sansBold, fontSize: 20 },
  unit: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 11 },
  track: { height: 4, overflow: 'hidden', borderRadius: 2, backgroundColor: Colors.borderFaint },
  fill: { height: '100%', borderRadius: 2 },
}));
