import { Text, View } from 'react-native';

import type { SuspendedMember } from '../../../api/adminMembers';
import { Button } from '../../../components/buttons/Button';
import { Avatar } from '../../../components/members/Avatar';
import { Notice } from '../../../components/notices/Notice';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { useNow } from '../../../hooks/useTimed';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { frame } from '../../../theme/tokens';
import { formatDate, type Moment } from '../../../utils/dates';

interface Props {
  member: SuspendedMember;
  isBusy: boolean;
  onHistory: () => void;
  onReactivate: () => void;
}

const dayOf = (moment: Moment) => formatDate(moment, { weekday: undefined });

export function SuspendedCard({ member, isBusy, onHistory, onReactivate }: Props) {
  const { name, email, phone, suspended_until: until, suspension_reason: reason } = member;
  const since = dayOf(member.suspended_at);
  const by = member.suspended_by_name;
  const now = useNow();
  const isOver = !!until && Date.parse(until) <= now;
  const { days_remaining: left } = member;
  const end = until ? left != null && `${left}j restants` : 'Indéfinie';
  const badge = isOver ? 'Expirée' : end;
  return (
    <View style={[styles.card, isOver && styles.over]}>
      <View style={layout.row}>
        <Avatar name={name} size={44} />
        <View style={layout.fill}>
          <View style={styles.name}>
            <Text style={[texts.strong, layout.shrink]}>{name}</Text>
            {badge && <StatusBadge label={badge} variant={isOver ? 'neutral' : 'red'} />}
          </View>
          {email ? <Text style={texts.small}>{email}</Text> : null}
          {phone ? <Text style={texts.small}>{phone}</Text> : null}
        </View>
      </View>
      {reason ? <Notice tone="red" text={`Motif : ${reason}`} /> : null}
      <View>
        {until ? (
          <Text style={texts.small}>
            {isOver ? `Expirée le ${dayOf(until)}` : `Jusqu'au ${dayOf(until)}`}
          </Text>
        ) : null}
        <Text style={texts.small}>
          {['Suspendu', since && `le ${since}`, by && `par ${by}`].filter(Boolean).join(' ')}
        </Text>
      </View>
      <View style={layout.row}>
        <Button
          look="outline"
          size="card"
          icon="clock"
          label="Historique"
          accessibilityLabel={`Historique des sanctions de ${name}`}
          onPress={onHistory}
          style={layout.fill}
        />
        <Button
          look="green"
          size="card"
          icon="user-check"
          label="Réactiver"
          accessibilityLabel={isBusy ? `Réactivation de ${name} en cours` : `Réactiver ${name}`}
          loading={isBusy}
          onPress={onReactivate}
          style={layout.fill}
        />
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  card: {
    gap: 12,
    padding: 12,
    ...frame(),
  },
  over: { opacity: 0.6 },
  name: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: 4 },
}));
