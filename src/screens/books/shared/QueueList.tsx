import { Text, View } from 'react-native';

import type { QueueRow } from '../../../api/books';
import { Icon } from '../../../components/icons/Icon';
import { ShortText } from '../../../components/texts/ShortText';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';

interface Props {
  members?: QueueRow[];
}

export function QueueList({ members = [] }: Props) {
  if (members.length === 0) return null;
  return (
    <View style={styles.box}>
      <Text style={texts.label}>{`File d'attente (${members.length})`}</Text>
      {members.map((member, index) => (
        <QueueMember key={member.borrow_uuid ?? `qm-${index}`} member={member} place={index + 1} />
      ))}
    </View>
  );
}

function QueueMember({ member, place }: { member: QueueRow; place: number }) {
  const isReserved = member.status === 'accepted';
  return (
    <View style={styles.row}>
      <Text style={[texts.fine, styles.rank]}>{`${member.queue_position || place}.`}</Text>
      <Icon
        name={isReserved ? 'check' : 'clock'}
        size={12}
        color={isReserved ? Colors.gold : Colors.textMuted}
      />
      <ShortText lines={1} style={[texts.small, styles.name]}>
        {member.borrower_name || 'Membre'}
      </ShortText>
      <Text style={texts.fine}>{isReserved ? 'Réservé' : 'En attente'}</Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  box: { gap: 6, padding: Spacing.sm + 2, borderRadius: 6, backgroundColor: Colors.bgInput },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  rank: { minWidth: 18 },
  name: { flex: 1, color: Colors.text },
}));
