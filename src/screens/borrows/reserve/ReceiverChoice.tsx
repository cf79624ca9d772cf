import { useState } from 'react';
import { Text, View } from 'react-native';

import type { ApiResponse } from '../../../api/client/api';
import { places, type RelayMember } from '../../../api/places';
import { Icon } from '../../../components/icons/Icon';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { LoadFailure } from '../../../components/notices/LoadFailure';
import { useRecord } from '../../../hooks/useRecord';
import { MIN_TAP_SIZE } from '../../../platform/a11y';
import { Spinner } from '../../../platform/views/Spinner';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { ReceiverPickerModal, type PickerItem } from './ReceiverPickerModal';

const TEXTS = {
  depot: {
    label: 'Point relais',
    icon: 'map-pin',
    choose: 'Choisir un point relais',
    search: 'Rechercher un point relais…',
    chosen: 'Point relais sélectionné',
    none: 'Aucun point relais disponible. Choisissez un membre relais ci-dessous.',
  },
  member: {
    label: 'Membre relais',
    icon: 'users',
    choose: 'Choisir un membre relais',
    search: 'Rechercher un membre relais…',
    chosen: 'Membre relais sélectionné',
    none: "Aucun membre relais disponible. Réessayez plus tard ou contactez l'équipe via Espace > Aide.",
  },
};

async function askForReceivers(type: 'depot' | 'member'): Promise<ApiResponse<PickerItem[]>> {
  if (type === 'member') {
    const relays = await places.relays();
    return { ...relays, data: relays.data && onceEach(relays.data.map(memberItem)) };
  }
  const depots = await places.openDepots();
  const data = depots.data
    ?.filter(({ member_id: keeper, manager_name: manager }) => !!keeper || !!manager)
    .map(({ id, name, address, city }) => ({ id, name, address, city }));
  return { ...depots, data };
}

const memberItem = (relay: RelayMember): PickerItem => ({
  uuid: String(relay.member_id ?? relay.member_uuid),
  name: (relay.member_name || relay.relay_name || `Relais ${relay.name ?? ''}`).trim(),
  sub: 'Membre relais',
});

/** The service lists a member once for each relay point that they keep. */
const onceEach = (items: PickerItem[]) =>
  items.filter(({ uuid }, index) => items.findIndex((item) => item.uuid === uuid) === index);

export interface ChosenReceiver {
  id: number | string;
  name?: string;
}

interface Props {
  type: 'depot' | 'member';
  chosen: ChosenReceiver | null;
  onChoose: (receiver: ChosenReceiver) => void;
}

export function ReceiverChoice({ type, chosen, onChoose }: Props) {
  const record = useRecord(['return receivers', type], () => askForReceivers(type));
  const { data: items = [], isLoading, failure } = record;
  const [isPicking, setPicking] = useState(false);
  const words = TEXTS[type];
  const idOf = ({ id, uuid }: PickerItem) => id ?? uuid ?? '';
  const nameOf = ({ id, name }: ChosenReceiver) =>
    items.find((item) => idOf(item) === id)?.name || name || words.chosen;

  if (isLoading) {
    return (
      <View style={styles.waiting}>
        <Spinner />
        <Text style={texts.small}>Chargement des récepteurs…</Text>
      </View>
    );
  }
  return (
    <View style={layout.stack}>
      <Text style={texts.medium}>{words.label}</Text>
      {items.length === 0 && failure !== null ? (
        <LoadFailure record={record} />
      ) : items.length === 0 ? (
        <Text style={texts.small}>{words.none}</Text>
      ) : (
        <ChoiceRow
          icon={words.icon}
          iconColor={Colors.gold}
          title={chosen ? nameOf(chosen) : words.choose}
          detail={chosen ? 'Tap pour changer' : `${items.length} disponibles`}
          end={<Icon name="chevron-down" size={18} color={Colors.textMuted} />}
          accessibilityLabel={words.choose}
          onPress={() => setPicking(true)}
        />
      )}
      <ReceiverPickerModal
        visible={isPicking}
        items={items}
        selectedId={chosen?.id}
        title={words.choose}
        placeholder={words.search}
        onSelect={(item) => onChoose({ id: idOf(item), name: item.name })}
        onClose={() => setPicking(false)}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  waiting: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, minHeight: MIN_TAP_SIZE },
}));
