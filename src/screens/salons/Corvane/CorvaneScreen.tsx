import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { View } from 'react-native';

import { isAdmin } from '../../../api/auth';
import { Button } from '../../../components/buttons/Button';
import { SearchField } from '../../../components/inputs/SearchField';
import { ListPage } from '../../../components/pages/ListPage';
import { NotificationBell } from '../../../components/pages/NotificationBell';
import { untilSearched, useTypingPause } from '../../../hooks/useTypingPause';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { useAuth } from '../../../session/AuthProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { SalonCard, SalonPlaceholder } from './SalonCard';
import { useJoining } from './useJoining';
import { useSalons } from './useSalons';

interface Props {
  embedded?: boolean;
}

export function CorvaneScreen({ embedded = false }: Props) {
  const { user } = useAuth();
  const { t } = useLanguage();
  const navigation = useNavigation();
  const [text, setText] = useState('');
  const search = useTypingPause(text);
  const { list, joined } = useSalons(search);
  const joining = useJoining(joined);

  // `is_contributor` decides: members can have the role "contributor" without it.
  const mayCreate = isAdmin(user) || !!user?.is_contributor;
  const create = () => navigation.navigate('CorvaneForm', { salon: null });
  return (
    <ListPage
      embedded={embedded}
      right={
        <View style={styles.controls}>
          <NotificationBell />
          {mayCreate && (
            <Button size="card" icon="plus" label={t('corvane.create_btn')} onPress={create} />
          )}
        </View>
      }
      list={untilSearched(list, text, search)}
      renderItem={({ item }) => (
        <SalonCard
          salon={item}
          isCreator={!!user && item.creator_uuid === user.uuid}
          isMember={joined.has(item.uuid)}
          isRequested={joining.isRequested(item.uuid)}
          isJoining={joining.isAsking(item.uuid)}
          onJoin={() => void joining.ask(item)}
        />
      )}
      skeleton={SalonPlaceholder}
      skeletonCount={5}
      empty={
        text !== ''
          ? {
              icon: 'search',
              title: `${t('corvane.empty_search_title')} « ${text.trim()} »`,
              subtitle: t('corvane.empty_search_sub'),
              action: () => setText(''),
              actionLabel: t('corvane.empty_search_action'),
            }
          : {
              icon: 'message-circle',
              title: t('corvane.empty_explore_title'),
              subtitle: t('corvane.empty_explore_sub'),
              action: mayCreate ? create : undefined,
              actionLabel: t('corvane.empty_explore_action'),
            }
      }
    >
      {!embedded && (
        <SearchField
          value={text}
          onChangeText={setText}
          placeholder={t('corvane.search_placeholder')}
          accessibilityLabel={t('corvane.search_placeholder')}
          style={styles.search}
        />
      )}
    </ListPage>
  );
}

const styles = themedStyles(() => ({
  controls: { flexDirection: 'row', alignItems: 'center' },
  search: { marginHorizontal: Spacing.md, marginBottom: Spacing.sm },
}));
