import { Text, View } from 'react-native';

import type { AdminBorrowRow } from '../../../api/adminBorrows';
import { CoverImage } from '../../../components/book/CoverImage';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { ShortText } from '../../../components/texts/ShortText';
import { a11yText } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import {
  authorOf,
  extensionsOf,
  dayAndMonth,
  isExtendableBorrow,
  isExtendedOut,
  isHandedOver,
  isOverdue,
  queueCountOf,
  timeLeft,
  titleOf,
} from './loanFacts';

interface Props {
  loan: AdminBorrowRow;
  place: number;
  /** Undefined unless the list is in selection mode. */
  isPicked?: boolean;
  onPick: () => void;
  onOpen: () => void;
}

export function LoanCard({ loan, place, isPicked, onPick, onOpen }: Props) {
  const title = titleOf(loan);
  const { member_name: borrower, owner_name: holder } = loan;
  const isPicking = isPicked !== undefined;
  const isLate = isOverdue(loan);
  const isElsewhere = !isHandedOver(loan) && !!holder && loan.holder_uuid !== loan.member_uuid;
  const waiting = queueCountOf(loan);
  return (
    <Card
      onPress={isPicking ? undefined : onOpen}
      accessibilityLabel={`Emprunt numéro ${place} : ${title} par ${borrower || '—'}, ${timeLeft(loan)}`}
      style={[styles.card, isLate && styles.late, isPicked && styles.picked]}
    >
      <View style={styles.side}>
        <Text
          {...(isPicking && a11yText(`Emprunt numéro ${place}`))}
          maxFontSizeMultiplier={1.3}
          style={styles.place}
        >
          {`#${place}`}
        </Text>
        {isPicking ? (
          <PickBox loan={loan} isPicked={isPicked} onPress={onPick} />
        ) : (
          <CoverImage
            cover={loan}
            accessibilityLabel={`Couverture de ${title}`}
            style={styles.cover}
          />
        )}
      </View>
      <View style={styles.texts}>
        <ShortText lines={1} style={[texts.strong, isLate && styles.lateText]}>
          {title}
        </ShortText>
        <ShortText lines={1} style={texts.small}>
          {authorOf(loan)}
        </ShortText>
        <View style={styles.line}>
          <Icon name="user" size={13} color={Colors.textMuted} />
          <ShortText lines={2} style={[texts.small, layout.shrink]}>
            <Text style={texts.bold}>{borrower || '—'}</Text>
            {isElsewhere && '  →  '}
            {isElsewhere && <Text style={texts.bold}>{holder}</Text>}
          </ShortText>
        </View>
        <View style={styles.line}>
          <Icon name="calendar" size={13} color={Colors.textMuted} />
          <Text style={texts.small}>
            {`Du ${dayAndMonth(loan.accepted_at)} au `}
            <Text style={isLate && styles.lateText}>{dayAndMonth(loan.due_date)}</Text>
          </Text>
        </View>
        <View style={styles.badges}>
          <StatusBadge label={timeLeft(loan)} variant={isLate ? 'red' : 'gold'} />
          {waiting > 0 && (
            <StatusBadge label={`File : ${waiting > 99 ? '99+' : waiting}`} variant="info" />
          )}
          {extensionsOf(loan) > 0 && (
            <StatusBadge label={`+${loan.admin_extended_days ?? 0}j`} variant="gold" />
          )}
        </View>
      </View>
      {!isPicking && <Icon name="chevron-right" size={18} color={Colors.textFaint} />}
    </Card>
  );
}

interface PickBoxProps {
  loan: AdminBorrowRow;
  isPicked: boolean;
  onPress: () => void;
}

function PickBox({ loan, isPicked, onPress }: PickBoxProps) {
  const title = titleOf(loan);
  const isPossible = isExtendableBorrow(loan);
  const label = isPossible
    ? `${isPicked ? 'Désélectionner' : 'Sélectionner'} ${title}`
    : `${title} — non sélectionnable : prolongation impossible pour ce statut`;
  return (
    <Touch
      label={label}
      role="checkbox"
      isChosen={isPicked}
      disabled={!isPossible || isExtendedOut(loan)}
      onPress={onPress}
      style={[layout.tap, styles.cover, !isPossible && styles.faded]}
    >
      <View style={[styles.box, isPicked && styles.checked]}>
        {isPicked && <Icon name="check" size={18} color={Colors.textInverse} />}
      </View>
    </Touch>
  );
}

export const LoanPlaceholder = () => (
  <Card style={styles.card}>
    <View style={styles.side}>
      <SkeletonBlock width={20} height={14} />
      <SkeletonBlock width={46} height={64} />
    </View>
    <View style={styles.texts}>
      <SkeletonBlock width="80%" height={16} />
      <SkeletonBlock width="50%" height={13} />
      <SkeletonBlock width="60%" height={13} />
      <SkeletonBlock width="55%" height={13} />
      <SkeletonBlock width={90} height={22} />
    </View>
  </Card>
);

const styles = themedStyles(() => ({
  card: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  late: { borderColor: Colors.redBorder, backgroundColor: Colors.redCard },
  picked: { borderColor: Colors.gold, backgroundColor: Colors.goldCard },
  side: { alignSelf: 'flex-start', alignItems: 'center', gap: 4, minWidth: 46 },
  place: { ...texts.fine, color: Colors.gold },
  cover: { width: 46, height: 64, borderRadius: 4 },
  texts: { flex: 1, gap: 3 },
  lateText: { color: Colors.red },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, marginTop: 2 },
  box: {
    width: 26,
    height: 26,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: Colors.textMuted,
    borderRadius: 6,
  },
  checked: { borderColor: Colors.gold, backgroundColor: Colors.gold },
  faded: { opacity: 0.35 },
}));
