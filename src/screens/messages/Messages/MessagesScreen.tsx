import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Text, View } from 'react-native';

import { apiErrorMessage } from '../../../api/client/errors';
import { messages, type ConversationSummary } from '../../../api/messages';
import { SearchField } from '../../../components/inputs/SearchField';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { ListPage } from '../../../components/pages/ListPage';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius, Spacing } from '../../../theme/tokens';
import { foldText } from '../../../utils/foldText';
import { ConversationPlaceholder, ConversationRow } from './ConversationRow';

const matches = ({ user_name: name, last_message: last }: ConversationSummary, search: string) =>
  [name, last].some((text) => foldText(text ?? '').includes(search));

export function MessagesScreen() {
  const navigation = useNavigation();
  const [text, setText] = useState('');
  const list = usePaginatedList({
    key: ['conversations'],
    fetcher: messages.conversations,
    pageSize: Infinity,
    keyOf: ({ user_uuid: uuid }) => uuid,
    shows: ['messages'],
  });

  const wanted = text.trim();
  const found = list.data.filter((row) => !wanted || matches(row, foldText(wanted)));
  const unread = list.data.reduce((sum, row) => sum + (row.unread || 0), 0);
  return (
    <ListPage
      subtitle={unread > 0 ? `${unread} non lu${unread > 1 ? 's' : ''}` : undefined}
      right={false}
      // Gives no answer back: the banner below tells of a failed refresh too.
      list={{ ...list, data: found, onRefresh: () => void list.onRefresh() }}
      arrangement={wanted}
      keyOf={({ user_uuid: uuid }) => uuid}
      renderItem={({ item }) => <ConversationRow conversation={item} />}
      skeleton={ConversationPlaceholder}
      skeletonCount={5}
      empty={
        wanted
          ? {
              icon: 'search',
              title: 'Aucun résultat',
              subtitle: `Aucune conversation ne correspond à « ${wanted} ».`,
            }
          : {
              icon: 'message-circle',
              title: 'Aucune conversation',
              subtitle: 'Ajoutez des amis pour commencer à échanger.',
              action: () => navigation.navigate('Friends'),
              actionLabel: 'Voir mes amis',
            }
      }
      // The banner below tells of the failure.
      failure={<View />}
      end={<Text style={[texts.small, styles.end]}>— Fin de la liste —</Text>}
    >
      <View style={styles.above}>
        <InfoBanner
          variant="danger"
          message={
            list.cause && `Impossible de charger vos conversations. ${apiErrorMessage(list.cause)}`
          }
          // `reset` would take the rows away while it loads.
          onClose={() => void (list.data.length > 0 ? list.onRefresh() : list.reset())}
        />
        {list.loading && <SkeletonBlock height={46} borderRadius={Radius.md} />}
        {list.data.length > 0 && (
          <SearchField
            value={text}
            onChangeText={setText}
            placeholder="Rechercher une conversation…"
            accessibilityLabel="Rechercher une conversation"
          />
        )}
      </View>
    </ListPage>
  );
}

const styles = themedStyles(() => ({
  above: { gap: Spacing.sm, paddingHorizontal: Spacing.md },
  end: { paddingVertical: Spacing.sm, textAlign: 'center' },
}));
