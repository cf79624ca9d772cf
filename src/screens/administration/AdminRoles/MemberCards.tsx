import { Text, View } from 'react-native';

import type { AdminMember } from '../../../api/adminMembers';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Avatar } from '../../../components/members/Avatar';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { IconLine } from '../../../components/texts/IconLine';
import { Roomy } from '../../../components/texts/Roomy';
import { ShortText } from '../../../components/texts/ShortText';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame } from '../../../theme/tokens';
import { marksOrPlain, roleMarks, shownName } from './memberRoles';
import { RoleMarks } from './RoleMarks';

interface AdminProps {
  member: AdminMember;
  isOwn: boolean;
  onOpenProfile: (uuid: string) => void;
}

export function AdminCard({ member, isOwn, onOpenProfile }: AdminProps) {
  const { uuid, name, email, phone, avatar_url, is_online, actions_count: actions = 0 } = member;
  const isOnline = !!is_online;
  const open = uuid && !isOwn ? () => onOpenProfile(uuid) : undefined;
  return (
    <View style={[styles.card, isOwn && styles.own]}>
      <Avatar
        uri={avatar_url}
        name={name}
        size={44}
        userUuid={uuid}
        ring={isOnline ? 'online' : 'none'}
        onPress={open}
      />
      <View style={layout.lines}>
        <View style={styles.line}>
          <Text style={[texts.strong, layout.shrink]}>{name}</Text>
          {isOwn && <StatusBadge label="Vous" variant="violet" />}
          {is_online !== undefined && is_online !== null && (
            <StatusBadge
              label={isOnline ? 'En ligne' : 'Hors ligne'}
              variant={isOnline ? 'success' : 'neutral'}
            />
          )}
        </View>
        <Text style={texts.small}>{email}</Text>
        <IconLine icon="phone" text={phone} />
        <RoleMarks marks={roleMarks(member, !!member.is_super_admin)} />
        {actions > 0 && (
          <Text
            style={texts.fine}
          >{`${actions} action${actions > 1 ? 's' : ''} dans le journal`}</Text>
        )}
      </View>
    </View>
  );
}

export function MemberCard({ member, onPress }: { member: AdminMember; onPress: () => void }) {
  const { name, realName } = shownName(member);
  const { phone, avatar_url } = member;
  const [mark] = marksOrPlain(member);
  const spoken = [
    `Membre ${name}`,
    realName && `pseudo de ${realName}`,
    `rôle ${mark.label}`,
    phone && `téléphone ${phone}`,
  ];
  return (
    <Touch
      label={`${spoken.filter(Boolean).join(', ')}. Ouvrir les actions de promotion`}
      onPress={onPress}
      style={[styles.card, styles.row]}
    >
      <Avatar uri={avatar_url} name={name} size={36} />
      <View style={layout.lines}>
        <ShortText lines={1} style={texts.strong}>
          {name}
        </ShortText>
        {realName ? <Text style={texts.small}>{`Pseudo de ${realName}`}</Text> : null}
        <View style={styles.line}>
          {phone ? (
            <Roomy>
              <IconLine icon="phone" text={phone} />
            </Roomy>
          ) : null}
          <StatusBadge label={mark.label} icon={mark.icon} variant={mark.tone} />
        </View>
      </View>
      <Icon name="chevron-right" size={18} color={Colors.textMuted} />
    </Touch>
  );
}

const styles = themedStyles(() => ({
  card: {
    flexDirection: 'row',
    gap: 12,
    padding: 12,
    ...frame(),
  },
  row: { alignItems: 'center' },
  own: { borderColor: 'rgba(0,31,91,0.30)', backgroundColor: 'rgba(0,31,91,0.04)' },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
}));
