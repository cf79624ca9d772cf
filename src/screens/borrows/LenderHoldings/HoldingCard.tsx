import { Text, View } from 'react-native';

import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { ActionButton } from '../../../components/buttons/ActionButton';
import { Card } from '../../../components/lists/Card';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { Icon } from '../../../components/icons/Icon';
import { useToast } from '../../../feedback/ToastProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';
import { openConversationSafely } from '../../../utils/conversations';
import { shortDate } from '../shared/shortDate';
import { IconLine } from '../shared/IconLine';
import { isLate, type Holding } from './groupHoldings';

function badgeOf({ daysLeft }: Holding) {
  if (daysLeft === null) return { label: 'À remettre', variant: 'info' } as const;
  if (daysLeft < 0) return { label: `En retard de ${-daysLeft}j`, variant: 'danger' } as const;
  const variant = daysLeft <= 3 ? 'warning' : 'success';
  return { label: `${daysLeft}j restants`, variant } as const;
}

/** A book on loan, and how to remind whoever has it. */
export function HoldingCard({ holding }: { holding: Holding }) {
  const navigation = useAppNavigation();
  const { showToast } = useToast();
  const { title, author, due_date, borrower_name, borrower_uuid } = holding.loan;
  const late = isLate(holding);
  const color = late ? Colors.danger : Colors.textMuted;
  const date = shortDate(due_date);

  const remind = () => {
    if (!borrower_uuid) showToast('UUID emprunteur indisponible', 'error');
    else void openConversationSafely(navigation, borrower_uuid, borrower_name, showToast);
  };
  return (
    <Card style={[styles.card, late && styles.late]}>
      <View style={styles.row}>
        <View style={styles.names}>
          <Text numberOfLines={2} style={styles.title}>
            {title || 'Livre sans titre'}
          </Text>
          {author ? (
            <Text numberOfLines={1} style={styles.text}>
              {author}
            </Text>
          ) : null}
        </View>
        <StatusBadge {...badgeOf(holding)} />
      </View>
      <IconLine icon="user" text={borrower_name || 'Emprunteur inconnu'} />
      {date ? (
        <View style={styles.due}>
          <Icon name="calendar" size={14} color={color} />
          <Text style={[styles.text, { color }]}>
            {`À rendre ${late ? 'depuis' : 'avant'} le ${date}`}
          </Text>
        </View>
      ) : null}
      <ActionButton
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
  card: { gap: 6, marginBottom: 0 },
  late: { borderColor: Colors.danger },
  row: { flexDirection: 'row', gap: 12 },
  names: { flex: 1 },
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 17, lineHeight: 23 },
  text: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 20 },
  due: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  button: { alignSelf: 'flex-end' },
}));
