import { ActivityIndicator, Text, View } from 'react-native';

import type { AdminBorrowRow, AdminQueueMember } from '../../../api/adminBorrows';
import { IconTouchable } from '../../../components/icons/Icon';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { queueOf } from './loanFacts';

interface Props {
  loan: AdminBorrowRow;
  /** Takes a member out of the line; only super-administrators can. */
  onEject?: (member: AdminQueueMember) => void;
  /** The entry that is being taken out. */
  ejected: string | null;
}

export function WaitingLine({ loan, onEject, ejected }: Props) {
  const members = queueOf(loan);
  return (
    <View style={styles.block}>
      <View style={styles.head}>
        <SectionTitle look="capitals" level={3} style={styles.title}>
          File d&apos;attente
        </SectionTitle>
        {members.length > 0 && (
          <StatusBadge label={counted(members.length, 'personne')} variant="info" />
        )}
      </View>
      {members.length === 0 && (
        <Text style={texts.small}>Aucune file d&apos;attente pour cet exemplaire.</Text>
      )}
      {members.map((member, index) => {
        const isAccepted = member.status === 'accepted';
        return (
          <View key={member.borrow_uuid ?? index} style={styles.row}>
            <Text style={texts.accent}>{`#${member.queue_position ?? index + 1}`}</Text>
            <Text style={[texts.medium, styles.name]}>{member.borrower_name || 'Membre'}</Text>
            <StatusBadge
              label={isAccepted ? 'Accepté' : 'En attente'}
              variant={isAccepted ? 'gold' : 'neutral'}
              style={styles.badge}
            />
            {onEject &&
              (ejected && ejected === member.borrow_uuid ? (
                <ActivityIndicator color={Colors.danger} style={styles.button} />
              ) : (
                <IconTouchable
                  name="user-x"
                  size={20}
                  color={Colors.danger}
                  accessibilityLabel={`Éjecter ${member.borrower_name || 'ce membre'} de la file d'attente`}
                  onPress={() => onEject(member)}
                  style={styles.button}
                />
              ))}
          </View>
        );
      })}
    </View>
  );
}

const styles = themedStyles(() => ({
  block: {
    gap: 8,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 44 },
  name: { flex: 1 },
  badge: { alignSelf: 'center' },
  button: { width: 44, height: 44, marginRight: -8 },
}));
