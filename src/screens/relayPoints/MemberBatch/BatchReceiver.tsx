import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { ActiveRelays } from '../../../api/transfers';
import { Chip } from '../../../components/inputs/Chip';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { Avatar } from '../../../components/members/Avatar';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';

export interface Receiver {
  toType: 'depot' | 'member';
  toId: number | null;
}

interface Props {
  relays: ActiveRelays;
  receiver: Receiver;
  onChoose: (receiver: Receiver) => void;
}

export function BatchReceiver({
  relays: { depots = [], members = [] },
  receiver,
  onChoose,
}: Props) {
  const navigation = useNavigation();
  const { toType } = receiver;
  const typeChip = (type: Receiver['toType']) => ({
    look: 'filled' as const,
    color: Colors.blue,
    active: type === toType,
    onPress: () => onChoose({ toType: type, toId: null }),
    style: styles.type,
  });
  const choice = (id: number) => {
    const isChosen = id === receiver.toId;
    return {
      isChosen,
      tone: 'blue' as const,
      mark: isChosen ? ('endRing' as const) : ('check' as const),
      onPress: () => {
        void haptic();
        onChoose({ toType, toId: id });
      },
    };
  };
  return (
    <View style={layout.stack}>
      <SectionTitle>Destinataire</SectionTitle>
      <View style={layout.columns}>
        <Chip
          icon="map-pin"
          label={`Point Relais (${depots.length})`}
          accessibilityLabel="Point Relais"
          {...typeChip('depot')}
        />
        <Chip
          icon="users"
          label={`Membre Relais (${members.length})`}
          accessibilityLabel="Membre Relais"
          {...typeChip('member')}
        />
      </View>
      {toType === 'depot'
        ? depots.map(({ id, name, city, address, bookCount }) => (
            <ChoiceRow
              key={id}
              icon="map-pin"
              title={name}
              detail={line(line(city, address, ' — '), bookCount && `${bookCount} livre(s)`)}
              accessibilityLabel={`Sélectionner le point relais ${name}`}
              {...choice(id)}
            />
          ))
        : members.map(({ id, uuid, name, city, avatarUrl, relayDepotName: depot }) => (
            <ChoiceRow
              key={id}
              beside={
                <Avatar
                  uri={avatarUrl}
                  name={name}
                  size={40}
                  userUuid={uuid}
                  onPress={
                    uuid ? () => navigation.navigate('UserProfile', { userUuid: uuid }) : undefined
                  }
                />
              }
              title={name}
              detail={line(city, depot && `Relais : ${depot}`)}
              accessibilityLabel={`Sélectionner le membre relais ${name}`}
              {...choice(id)}
            />
          ))}
      {(toType === 'depot' ? depots : members).length === 0 && (
        <Text style={[texts.small, texts.italic]}>
          {toType === 'depot' ? 'Aucun Point Relais actif.' : 'Aucun Membre Relais actif.'}
        </Text>
      )}
    </View>
  );
}

const line = (start?: string | null, end?: string | number | null, between = ' · ') =>
  [start, end].filter(Boolean).join(between);

const styles = themedStyles(() => ({
  type: { flex: 1, paddingHorizontal: Spacing.sm },
}));
