import { useNavigation } from '@react-navigation/native';
import { View } from 'react-native';

import type { DirectoryMember } from '../../../api/places';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Avatar } from '../../../components/members/Avatar';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { IconLine } from '../../../components/texts/IconLine';
import { PhoneLink } from '../../../components/texts/PhoneLink';
import { useAuth } from '../../../session/AuthProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { unwrapHoursText } from '../../../utils/openingHours';
import { addressLine } from '../../../utils/positions';
import { AgreedByMessage } from '../shared/AgreedByMessage';
import { useRelayLinks } from '../shared/useRelayLinks';
import { RelayCard } from './RelayCard';

/** A relay member, or the association's head office, which has no profile and no messages. */
export function RelayMemberCard({ member }: { member: DirectoryMember }) {
  const { kind, uuid, name, phone, relay_depot_name: depot } = member;
  const navigation = useNavigation();
  const links = useRelayLinks();
  const hours = unwrapHoursText(member.relay_hours || member.opening_hours);
  const openProfile = () => uuid && navigation.navigate('UserProfile', { userUuid: uuid });
  const call = (number: string) => links.call(number, "Impossible de lancer l'appel");
  const avatar = (
    <Avatar
      uri={member.avatar_url}
      name={name}
      size={44}
      ring="relay"
      userUuid={kind === 'member' ? uuid : null}
    />
  );

  return (
    <RelayCard
      picture={
        uuid ? (
          <Touch label={`Voir le profil de ${name}`} onPress={openProfile}>
            {avatar}
          </Touch>
        ) : (
          avatar
        )
      }
      name={name}
      badges={<StatusBadge label={kind === 'org' ? 'Siège' : 'Membre Relais'} variant="warning" />}
      distanceKm={member.distance_km}
    >
      <IconLine
        icon="map-pin"
        lines={2}
        text={addressLine(member) || 'Localisation non précisée'}
      />
      {depot ? (
        <IconLine
          icon="home"
          text={`Point relais : ${depot}${member.relay_depot_active === false ? ' (inactif)' : ''}`}
        />
      ) : null}
      {hours && <IconLine icon="clock" text={`Disponible : ${hours}`} />}
      <PhoneLink phone={phone} role="button" name={name} onPress={call} color={Colors.success} />
      <Actions member={member} onOpenProfile={openProfile} onCall={call} />
      {uuid ? <AgreedByMessage /> : null}
    </RelayCard>
  );
}

interface ActionsProps {
  member: DirectoryMember;
  onOpenProfile: () => void;
  onCall: (phone: string) => void;
}

function Actions({ member, onOpenProfile, onCall }: ActionsProps) {
  const { uuid, name, phone, books_count: count = 0 } = member;
  const navigation = useNavigation();
  const { user } = useAuth();
  return (
    <View style={styles.actions}>
      {uuid ? (
        <>
          <Button
            size="card"
            look="outline"
            icon="book-open"
            label={`Livres (${count})`}
            accessibilityLabel={`Voir les livres du membre relais ${name} (${count} livres)`}
            onPress={() =>
              navigation.navigate('DepotBooks', { memberUuid: uuid, memberName: name })
            }
            style={styles.action}
          />
          {uuid !== user?.uuid && (
            <Button
              size="card"
              icon="message-circle"
              label="Contacter"
              accessibilityLabel={`Contacter ${name} par message`}
              look="gold"
              onPress={() =>
                navigation.navigate('Conversation', { userUuid: uuid, userName: name })
              }
              style={styles.action}
            />
          )}
          <Button
            size="card"
            look="outline"
            icon="user"
            label="Profil"
            accessibilityLabel={`Voir le profil de ${name}`}
            onPress={onOpenProfile}
            style={styles.action}
          />
        </>
      ) : null}
      {phone ? (
        <Button
          size="card"
          look="outline"
          icon="phone"
          label="Appeler"
          accessibilityLabel={`Appeler ${phone}`}
          onPress={() => onCall(phone)}
          style={styles.action}
        />
      ) : null}
    </View>
  );
}

const styles = themedStyles(() => ({
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 4 },
  action: { flexGrow: 1, flexBasis: '40%' },
}));
