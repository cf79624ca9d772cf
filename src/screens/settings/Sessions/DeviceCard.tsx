import { Text, View } from 'react-native';

import type { AuthSession } from '../../../api/devices';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { useTimed } from '../../../hooks/useTimed';
import { OneLineText } from '../../../platform/views/OneLineText';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { deviceTime } from '../../../utils/dates';
import { timeAgo } from '../../../utils/timeAgo';
import { describeDevice } from './describeDevice';

interface Props {
  session: AuthSession;
  isSigningOut: boolean;
  isBlocked: boolean;
  onSignOut: () => void;
}

export function DeviceCard({ session, isSigningOut, isBlocked, onSignOut }: Props) {
  const { device_label: known, created_at: since, expires_at: until, ip } = session;
  const isCurrent = session.is_current === true;
  const { label, icon } = describeDevice(session.user_agent);
  const name = label || known || 'Appareil inconnu';
  const activity = useTimed((now) => lastActivity(since, now));
  return (
    <Card style={[styles.card, isCurrent && styles.current]}>
      <View style={styles.head}>
        <View style={[styles.frame, isCurrent && styles.current]}>
          <Icon name={icon} size={20} color={isCurrent ? Colors.gold : Colors.textMuted} />
        </View>
        <View style={styles.name}>
          <OneLineText style={texts.strong}>{name}</OneLineText>
          {isCurrent && <StatusBadge icon="check-circle" variant="gold" label="Cet appareil" />}
        </View>
      </View>
      <View>
        {activity ? <Text style={texts.small}>{`Dernière activité ${activity}`}</Text> : null}
        <Text style={texts.small}>{`Connectée le ${deviceTime(since)}`}</Text>
        <Text style={texts.small}>{`Expire le ${deviceTime(until)}`}</Text>
        {ip ? <Text style={[texts.fine, styles.ip]}>{`IP : ${ip}`}</Text> : null}
      </View>
      <Button
        look="dangerOutline"
        size="card"
        icon="log-out"
        label={isCurrent ? 'Session courante' : 'Révoquer'}
        accessibilityLabel={
          isCurrent
            ? `Session courante (${name}) — non révocable depuis cet appareil`
            : `Révoquer la session ${name}`
        }
        accessibilityHint="Déconnecte immédiatement cet appareil."
        loading={isSigningOut}
        disabled={isCurrent || isBlocked}
        onPress={onSignOut}
      />
    </Card>
  );
}

/** Empty when the phone's clock is behind the service's. */
const lastActivity = (moment: string, now: number) =>
  Date.parse(moment) > now ? '' : timeAgo(moment, now, 'device');

const styles = themedStyles(() => ({
  card: { gap: 12 },
  current: { borderColor: Colors.gold },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  frame: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.full,
  },
  name: { flex: 1, gap: Spacing.xs },
  ip: { color: Colors.textFaint },
}));
