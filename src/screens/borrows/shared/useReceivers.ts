import { places, type RelayMember } from '../../../api/places';
import { useLoad } from '../../../hooks/useLoad';
import type { PickerItem } from './ReceiverPickerModal';

/** Whoever cannot be asked for counts as nobody: the others can still be chosen. */
async function loadReceivers() {
  const [depots, relays] = await Promise.all([
    places.depots().catch(() => null),
    places.relays().catch(() => null),
  ]);
  const data: Record<'depot' | 'member', PickerItem[]> = {
    depot: (depots?.data ?? [])
      .filter(({ member_id: keeper, manager_name: manager }) => !!keeper || !!manager)
      .map(({ id, name, address, city }) => ({ id, name, address, city })),
    member: onceEach((relays?.data ?? []).map(memberItem)),
  };
  return { success: true, data };
}

const memberItem = (relay: RelayMember): PickerItem => ({
  uuid: String(relay.member_id ?? relay.member_uuid),
  name: (relay.member_name || relay.relay_name || `Relais ${relay.name ?? ''}`).trim(),
  sub: 'Membre relais',
});

/** A member who keeps two relays has two rows. */
const onceEach = (items: PickerItem[]) =>
  items.filter(({ uuid }, index) => items.findIndex((item) => item.uuid === uuid) === index);

/** To whom a book can be given back. */
export function useReceivers() {
  const { data, isLoading } = useLoad(loadReceivers);
  return { receivers: data ?? { depot: [], member: [] }, isLoading };
}

export type Receivers = ReturnType<typeof useReceivers>;
