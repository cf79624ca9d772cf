import { useNavigation } from '@react-navigation/native';

import { members } from '../../../api/members';
import { GoldNote } from '../../../components/notices/GoldNote';
import { ListPage } from '../../../components/pages/ListPage';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { ContributorRow } from './ContributorRow';

const NOBODY = {
  icon: 'award',
  title: 'Aucune revue publiée pour le moment',
  subtitle: 'Les membres qui publient des revues de lecture apparaîtront ici.',
};

export function TopContributorsScreen() {
  const navigation = useNavigation();
  const list = usePaginatedList({
    key: ['members', 'contributors', 'month'],
    fetcher: () => members.topContributors('month'),
    pageSize: Infinity,
    shows: ['reviews'],
  });
  return (
    <ListPage
      right={false}
      list={list}
      renderItem={({ item, index }) => (
        <ContributorRow
          member={item}
          rank={index + 1}
          onPress={() => navigation.navigate('UserProfile', { userUuid: item.uuid })}
        />
      )}
      empty={NOBODY}
      end={null}
    >
      <GoldNote
        icon="award"
        text="Classement basé sur les revues de lecture publiées. Une étoile par revue publiée."
      />
    </ListPage>
  );
}
