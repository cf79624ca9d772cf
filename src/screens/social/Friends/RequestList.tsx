import type { ComponentProps } from 'react';

import type { FriendRequest } from '../../../api/friends';
import { ListPage } from '../../../components/pages/ListPage';
import { numericDate } from '../../../utils/dates';
import { FriendSkeletonCard, MemberCard } from './MemberCard';
import { RoundButton } from './RoundButton';
import { requesterOf, withName } from './useFriends';

interface Props {
  list: ComponentProps<typeof ListPage<FriendRequest>>['list'];
  isAnswering: (requester: string) => boolean;
  onAnswer: (request: FriendRequest, action: 'accept' | 'reject') => unknown;
  query: string;
}

export function RequestList({ list, isAnswering, onAnswer, query }: Props) {
  return (
    <ListPage
      embedded
      list={withName(list, query)}
      keyOf={requesterOf}
      renderItem={({ item }) => {
        const isAnswered = isAnswering(requesterOf(item));
        return (
          <MemberCard
            member={item}
            line={item.city}
            note={`Demande reçue le ${numericDate(item.created_at)}`}
          >
            <RoundButton
              needsNetwork
              icon="check"
              tone="green"
              accessibilityLabel={`Accepter la demande d'ami de ${item.name}`}
              waiting={isAnswered && '…'}
              onPress={() => void onAnswer(item, 'accept')}
            />
            <RoundButton
              needsNetwork
              isDimmed={isAnswered}
              icon="x"
              tone="red"
              accessibilityLabel={`Refuser la demande d'ami de ${item.name}`}
              onPress={() => void onAnswer(item, 'reject')}
            />
          </MemberCard>
        );
      }}
      skeleton={FriendSkeletonCard}
      skeletonCount={6}
      empty={
        query
          ? { icon: 'search', title: 'Aucune demande trouvée pour cette recherche.' }
          : { icon: 'users', title: 'Aucune demande en attente.' }
      }
    />
  );
}
