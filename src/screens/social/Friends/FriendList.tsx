import { useNavigation } from '@react-navigation/native';
import type { ComponentProps } from 'react';

import type { MemberSummary } from '../../../api/members';
import { ListPage } from '../../../components/pages/ListPage';
import { FriendSkeletonCard, MemberCard } from './MemberCard';
import { memberLine, ratingText } from './memberLine';
import { RoundButton } from './RoundButton';
import { withName } from './useFriends';

interface Props {
  list: ComponentProps<typeof ListPage<MemberSummary>>['list'];
  isRemoving: (friend: string) => boolean;
  onRemove: (friend: MemberSummary) => void;
  query: string;
}

export function FriendList({ list, isRemoving, onRemove, query }: Props) {
  const navigation = useNavigation();
  return (
    <ListPage
      embedded
      list={withName(list, query)}
      renderItem={({ item }) => (
        <FriendRow
          friend={item}
          isRemoving={isRemoving(item.uuid)}
          onRemove={() => onRemove(item)}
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
  isRemoving: boolean;
  onRemove: () => void;
}

function FriendRow({ friend, isRemoving, onRemove }: RowProps) {
  const navigation = useNavigation();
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
        needsNetwork
        waiting={isRemoving && '…'}
        onPress={onRemove}
      />
    </MemberCard>
  );
}
