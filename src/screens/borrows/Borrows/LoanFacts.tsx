import { Text, View } from 'react-native';

import type { Borrow } from '../../../api/borrows';
import { CoverImage } from '../../../components/book/CoverImage';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { PhoneNumber } from '../shared/PhoneNumber';
import { daysLeft } from './loanFacts';
import { loanAuthor, loanTitle } from '../shared/bookNames';

const URGENT = 3;

/** The book of a loan, who lent it, and the time that remains. */
export function LoanFacts({ loan }: { loan: Borrow }) {
  const { status, owner_name, holder_phone } = loan;
  const days = daysLeft(loan, loan.relay_deadline ?? loan.due_date);
  const s = days > 1 ? 's' : '';
  const remaining = days < 0 ? `En retard de ${-days}j` : `${days} jour${s} restant${s}`;
  const isRunning = status === 'active' || status === 'overdue';
  return (
    <View style={styles.row}>
      <CoverImage
        coverUrl={loan.cover_url}
        coverExternal={loan.cover_external}
        accessibilityLabel={`Couverture de ${loanTitle(loan)}`}
        style={styles.cover}
      />
      <View style={styles.texts}>
        <Text style={styles.text}>{loanAuthor(loan)}</Text>
        {owner_name ? (
          <Text style={styles.text}>
            Détenu par: <Text style={styles.owner}>{owner_name}</Text>
          </Text>
        ) : null}
        <PhoneNumber
          phone={holder_phone}
          accessibilityLabel={`Appeler ${owner_name || 'le détenteur'} au ${holder_phone}`}
        />
        {isRunning && (
          <Text style={[styles.days, { color: days <= URGENT ? Colors.red : Colors.gold }]}>
            {remaining}
          </Text>
        )}
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: Spacing.md },
  cover: { width: 60, height: 85, borderRadius: Radius.sm },
  texts: { flex: 1, gap: Spacing.xs },
  text: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 14, lineHeight: 20 },
  owner: { color: Colors.gold, fontFamily: Typography.sansMedium },
  days: { fontFamily: Typography.sansBold, fontSize: 14, lineHeight: 20 },
}));
