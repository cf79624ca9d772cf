import { useRoute, type RouteProp } from '@react-navigation/native';

import { places, type RelayMember } from '../../../api/places';
import type { MainStackParams } from '../../../app/navigation/params';
import { GoldNote } from '../../../components/notices/GoldNote';
import { ListPage } from '../../../components/pages/ListPage';
import { usePosition } from '../../../hooks/usePosition';
import { useAuth } from '../../../session/AuthProvider';
import { pinnedPosition } from '../../../utils/positions';
import { useListAround } from '../shared/useListAround';
import { ContactRelayCard, ContactRelaySkeleton } from './ContactRelayCard';

const LONGEST_SEARCH_MS = 8000;

const NOBODY = {
  icon: 'package',
  title: 'Aucun membre-relais disponible',
  subtitle: 'Les membres-relais sont désignés par les administrateurs. Revenez plus tard.',
};

const keyOf = ({ member_uuid: uuid }: RelayMember) => String(uuid);

export function RelayMembersScreen() {
  const { params } = useRoute<RouteProp<MainStackParams, 'RelayMembers'>>();
  const { user } = useAuth();
  const pinned = pinnedPosition(user);
  const found = usePosition(!pinned, LONGEST_SEARCH_MS);
  const members = useListAround(pinned ?? found ?? null, (near) => ({
    key: ['relay members', near],
    fetcher: () => places.relays(near),
    keyOf,
    shows: ['copies'],
  }));
  const sought = params?.relayUuid;
  const isSought = (member: RelayMember) =>
    !!sought && (member.member_uuid === sought || member.uuid === sought);

  return (
    <ListPage
      right={false}
      list={members}
      keyOf={keyOf}
      renderItem={({ item }) => (
        <ContactRelayCard
          member={item}
          isSought={isSought(item)}
          isOwn={item.member_uuid === user?.uuid}
        />
      )}
      isSought={isSought}
      skeleton={ContactRelaySkeleton}
      skeletonCount={4}
      empty={NOBODY}
      end={null}
    >
      <GoldNote
        icon="info"
        text="Les membres-relais acceptent de recevoir temporairement des livres et de les redistribuer. Contactez-les via la messagerie pour organiser le transfert."
      />
    </ListPage>
  );
}
