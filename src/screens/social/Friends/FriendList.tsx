import type { MemberSummary } from '../../../api/members';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { ListPage } from '../../../components/pages/ListPage';
import { FriendSkeletonCard, MemberCard } from './MemberCard';
import { memberLine, ratingText } from './memberLine';
import { RoundButton } from './RoundButton';
import { onlyNamed, type useFriends } from './useFriends';

interface Props {
  friends: ReturnType<typeof useFriends>;
  query: string;
  isOffline: boolean;
}

export function FriendList({ friends, query, isOffline }: Props) {
  const navigation = useAppNavigation();
  const { list, isRemoving, askToRemove } = friends;
  return (
    <ListPage
      embedded
      list={onlyNamed(list, query)}
      renderItem={({ item }) => (
        <FriendRow
          friend={item}
          isOffline={isOffline}
          isRemoving={isRemoving(item.uuid)}
          onRemove={() => askToRemove(item)}
        />
      )}
      skeleton={FriendSkeletonCard}
      skeletonCount={8}
      empty={
        query
          ? { icon: 'search', title: 'Aucun ami trouvé pour cette recherche.' }
          : {
              icon: 'users',
              title: "Vous n'avez pas encore d'amis",
              subtitle: 'Découvrez les membres de la communauté près de chez vous sur la carte.',
              action: () => navigation.navigate('Map'),
              actionLabel: 'Découvrir des membres près de vous',
            }
      }
    />
  );
}

interface RowProps {
  friend: MemberSummary;
  isOffline: boolean;
  isRemoving: boolean;
  onRemove: () => void;
}

function FriendRow({ friend, isOffline, isRemoving, onRemove }: RowProps) {
  const navigation = useAppNavigation();
  const { uuid, name } = friend;
  return (
    <MemberCard
      member={friend}
      line={memberLine(friend)}
      rating={ratingText(friend)}
      onOpen={() => navigation.navigate('UserProfile', { userUuid: uuid })}
    >
      <RoundButton
        icon="message-circle"
        accessibilityLabel={`Discuter avec ${name}`}
        onPress={() => navigation.navigate('Conversation', { userUuid: uuid, userName: name })}
      />
      <RoundButton
        icon="user-minus"
        tone="red"
        accessibilityLabel={`Retirer ${name} de vos amis`}
        isOffline={isOffline}
        waiting={isRemoving && '…'}
        onPress={onRemove}
      />
    </MemberCard>
  );
}
