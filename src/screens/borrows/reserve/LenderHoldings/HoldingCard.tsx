import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { Borrow } from '../../../../api/borrows';
import { TitleAndAuthor } from '../../../../components/book/TitleAndAuthor';
import { Button } from '../../../../components/buttons/Button';
import { Icon } from '../../../../components/icons/Icon';
import { Card } from '../../../../components/lists/Card';
import { StatusBadge } from '../../../../components/notices/StatusBadge';
import { IconLine } from '../../../../components/texts/IconLine';
import { useToast } from '../../../../feedback/useToast';
import { openConversationSafely } from '../../../../hooks/conversations';
import { layout, texts } from '../../../../theme/texts';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors } from '../../../../theme/tokens';
import { daysUntil } from '../../../../utils/dates';
import { shortDate } from '../../shared/loanTexts';

export interface Holding {
  loan: Borrow;
  daysLeft: number | null;
}

/** A late book that others wait for may still be brought to a relay point for some days. */
const deadlineOf = ({ relay_deadline, due_date }: Borrow) => relay_deadline ?? due_date;

const isLate = ({ daysLeft }: Holding) => daysLeft !== null && daysLeft < 0;

export function groupHoldings(rows: Borrow[], now: number) {
  const holdings = rows
    .filter(({ status, returned_at }) => status === 'accepted' && !returned_at)
    .map((loan): Holding => {
      const days = daysUntil(deadlineOf(loan), now);
      return { loan, daysLeft: Number.isNaN(days) ? null : days };
    });
  return {
    late: holdings.filter(isLate),
    current: holdings.filter((holding) => holding.daysLeft !== null && !isLate(holding)),
    undated: holdings.filter(({ daysLeft }) => daysLeft === null),
  };
}

function badgeOf({ daysLeft }: Holding) {
  if (daysLeft === null) return { label: 'À remettre', variant: 'info' } as const;
  if (daysLeft < 0) return { label: `En retard de ${-daysLeft}j`, variant: 'danger' } as const;
  const variant = daysLeft <= 3 ? 'warning' : 'success';
  return { label: `${daysLeft}j restants`, variant } as const;
}

export function HoldingCard({ holding }: { holding: Holding }) {
  const navigation = useNavigation();
  const { showToast } = useToast();
  const { title, author, borrower_name, borrower_uuid } = holding.loan;
  const late = isLate(holding);
  const color = late ? Colors.danger : Colors.textMuted;
  const date = shortDate(deadlineOf(holding.loan));

  const remind = () => {
    if (!borrower_uuid) showToast('UUID emprunteur indisponible', 'error');
    else void openConversationSafely(navigation, borrower_uuid, borrower_name, showToast);
  };
  return (
    <Card style={[styles.card, late && styles.late]}>
      <View style={styles.row}>
        <View style={layout.fill}>
          <TitleAndAuthor look="heading" title={title || 'Livre sans titre'} author={author} />
        </View>
        <StatusBadge {...badgeOf(holding)} />
      </View>
      <IconLine icon="user" text={borrower_name || 'Emprunteur inconnu'} />
      {date ? (
        <View style={styles.due}>
          <Icon name="calendar" size={14} color={color} />
          <Text style={[texts.small, { color }]}>
            {`À rendre ${late ? 'depuis' : 'avant'} le ${date}`}
          </Text>
        </View>
      ) : null}
      <Button
        size="card"
        look="outline"
        icon="message-circle"
        label="Relancer"
        accessibilityLabel={`Contacter ${borrower_name || "l'emprunteur"}`}
        onPress={remind}
        style={styles.button}
      />
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 6 },
  late: { borderColor: Colors.danger },
  row: { flexDirection: 'row', gap: 12 },
  due: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  button: { alignSelf: 'flex-end' },
}));
