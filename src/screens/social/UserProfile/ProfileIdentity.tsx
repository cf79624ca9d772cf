import { Text, View } from 'react-native';

import type { PublicProfile } from '../../../api/members';
import { Stars } from '../../../components/figures/Stars';
import { Icon } from '../../../components/icons/Icon';
import { Avatar } from '../../../components/members/Avatar';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { PhoneLink } from '../../../components/texts/PhoneLink';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { getRoleBadges } from '../../../utils/roleBadges';

interface Props {
  profile: PublicProfile;
  name: string;
  userUuid: string;
}

export function ProfileIdentity({ profile, name, userUuid }: Props) {
  const { avatar_url, pseudo, city, bio, email, phone } = profile;
  const rating = Number(profile.rating);
  const roles = getRoleBadges(profile);
  return (
    <>
      <Avatar uri={avatar_url} name={name} size={72} userUuid={userUuid} />
      <Text style={[texts.title, texts.centred]}>{name}</Text>
      {(pseudo || roles.length > 0) && (
        <View style={styles.badges}>
          {pseudo ? <StatusBadge icon="at-sign" label="Pseudo" /> : null}
          {roles.map((role) => (
            <StatusBadge key={role.label} {...role} />
          ))}
        </View>
      )}
      <Fact icon="map-pin" text={city} />
      {rating > 0 && (
        <View style={styles.row}>
          <Stars rating={Math.round(rating)} size={16} />
          <Text style={[texts.small, texts.accent]}>{rating.toFixed(1)}</Text>
        </View>
      )}
      {bio ? <Text style={[texts.muted, texts.centred]}>{bio}</Text> : null}
      <Fact icon="mail" text={email} />
      {phone ? (
        <View>
          <PhoneLink phone={phone} name={name} />
        </View>
      ) : null}
    </>
  );
}

const Fact = ({ icon, text }: { icon: IconName; text?: string | null }) =>
  text ? (
    <View style={styles.row}>
      <Icon name={icon} size={14} color={Colors.textMuted} />
      <Text style={[texts.small, layout.shrink]}>{text}</Text>
    </View>
  ) : null;

const styles = themedStyles(() => ({
  badges: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 6 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
}));
