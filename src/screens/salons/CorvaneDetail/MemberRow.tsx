import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import { salons, type SalonMember } from '../../../api/salons';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Avatar } from '../../../components/members/Avatar';
import { WholeWords } from '../../../components/texts/WholeWords';
import { ask } from '../../../feedback/ask';
import { useSend } from '../../../hooks/useSend';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';

interface Props {
  salon: string;
  member: SalonMember;
  canManage: boolean;
  isArchived: boolean;
}

export function MemberRow({ salon, member, canManage, isArchived }: Props) {
  const navigation = useNavigation();
  const { uuid, name } = member;
  const isModerator = member.role === 'moderator';
  const openProfile = () => navigation.navigate('UserProfile', { userUuid: uuid });
  return (
    <View style={styles.row}>
      <Avatar
        uri={member.avatar_url}
        name={name}
        size={40}
        userUuid={uuid}
        onPress={uuid ? openProfile : undefined}
      />
      <View style={styles.texts}>
        <WholeWords style={texts.medium}>{name}</WholeWords>
        {isModerator ? (
          <View style={styles.role}>
            <Icon name="shield" size={12} />
            <Text style={[texts.fine, { color: Colors.gold }]}>Modérateur</Text>
          </View>
        ) : (
          <Text style={[texts.fine, { color: Colors.textFaint }]}>Membre</Text>
        )}
      </View>
      {canManage && <Controls salon={salon} member={member} isArchived={isArchived} />}
    </View>
  );
}

function Controls({ salon, member, isArchived }: Omit<Props, 'canManage'>) {
  const { send, isBusy } = useSend();
  const { uuid, name } = member;
  const isModerator = member.role === 'moderator';
  const isClosed = isArchived || isBusy();

  const changeRole = () =>
    void send(() => salons.setModerator(salon, uuid, isModerator ? 'demote' : 'promote'), {
      done: 'Rôle mis à jour',
    });
  const askForRole = () =>
    ask(
      isModerator ? 'Retirer le rôle de modérateur ?' : 'Promouvoir modérateur ?',
      `${name} ${isModerator ? 'redeviendra membre' : 'pourra modérer les discussions'}.`,
      { yes: 'Confirmer', onYes: changeRole },
    );
  const exclude = () => void send(() => salons.exclude(salon, uuid), { done: `${name} exclu` });
  const askToExclude = () =>
    ask('Exclure ce membre ?', `${name} sera retiré du salon.`, {
      yes: 'Exclure',
      onYes: exclude,
      isDestructive: true,
      icon: 'user-x',
    });
  return (
    <>
      {isModerator ? (
        <Control
          icon="chevron-down"
          color={Colors.textMuted}
          label={`Rétrograder ${name} en membre`}
          disabled={isClosed}
          onPress={askForRole}
        />
      ) : (
        <Control
          icon="chevron-up"
          color={Colors.gold}
          label={`Promouvoir ${name} modérateur`}
          disabled={isClosed}
          onPress={askForRole}
        />
      )}
      <Control
        icon="user-minus"
        color={Colors.red}
        label={`Exclure ${name} du salon`}
        disabled={isClosed}
        onPress={askToExclude}
      />
    </>
  );
}

interface ControlProps {
  icon: IconName;
  color: string;
  label: string;
  disabled: boolean;
  onPress: () => void;
}

const Control = ({ icon, color, label, disabled, onPress }: ControlProps) => (
  <Touch
    label={label}
    disabled={disabled}
    onPress={onPress}
    pressedStyle={styles.faded}
    style={[layout.tap, disabled && styles.faded]}
  >
    <Icon name={icon} size={18} color={disabled ? Colors.textFaint : color} />
  </Touch>
);

const styles = themedStyles(() => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 64,
    borderBottomWidth: 1,
    borderBottomColor: Colors.borderFaint,
  },
  texts: { flex: 1, gap: 2, paddingVertical: Spacing.xs },
  role: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  faded: { opacity: 0.4 },
}));
