import { ListPage } from '../../../components/pages/ListPage';
import { formatDate } from '../../../utils/dates';
import { FriendSkeletonCard, MemberCard } from './MemberCard';
import { RoundButton } from './RoundButton';
import { onlyNamed, requesterOf, type useFriendRequests } from './useFriends';

interface Props {
  requests: ReturnType<typeof useFriendRequests>;
  query: string;
  isOffline: boolean;
}

/** "25/12/2026" */
const dayOf = (moment: string) =>
  formatDate(moment, { weekday: undefined, day: '2-digit', month: '2-digit' });

/** Members who would like to be friends. */
export function RequestList({ requests, query, isOffline }: Props) {
  const { list, isAnswering, answer } = requests;
  return (
    <ListPage
      embedded
      list={onlyNamed(list, query)}
      keyOf={requesterOf}
      renderItem={({ item }) => {
        const isAnswered = isAnswering(requesterOf(item));
        const state = { isOffline, isDimmed: isAnswered, disabled: isAnswering() };
        return (
          <MemberCard
            member={item}
            line={item.city}
            note={`Demande reçue le ${dayOf(item.created_at)}`}
          >
            <RoundButton
              {...state}
              icon="check"
              tone="green"
              accessibilityLabel={`Accepter la demande d'ami de ${item.name}`}
              waiting={isAnswered && '…'}
              onPress={() => void answer(item, 'accept')}
            />
            <RoundButton
              {...state}
              icon="x"
              tone="red"
              accessibilityLabel={`Refuser la demande d'ami de ${item.name}`}
              onPress={() => void answer(item, 'reject')}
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
