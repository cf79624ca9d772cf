import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Text, View } from 'react-native';

import { testers, type TesterSummary } from '../../../api/testers';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { SearchField } from '../../../components/inputs/SearchField';
import { Avatar } from '../../../components/members/Avatar';
import { ListPage } from '../../../components/pages/ListPage';
import { ShortText } from '../../../components/texts/ShortText';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame, Spacing } from '../../../theme/tokens';
import { backToDashboard } from '../../../utils/backToDashboard';
import { formatDateTime } from '../../../utils/dates';
import { TesterName } from './TesterName';
import { Timeline } from './Timeline';

const PAGE = 30;

export function TesterTimelineScreen() {
  const navigation = useNavigation();
  const [search, setSearch] = useState('');
  const [chosen, setChosen] = useState<TesterSummary | null>(null);
  const wanted = search.trim();
  const list = usePaginatedList({
    key: ['admin', 'testers', wanted],
    fetcher: async (page) => {
      const offset = (page - 1) * PAGE;
      const answer = await testers.list({ limit: PAGE, offset, search: wanted });
      const rows = answer.data ?? [];
      const total = typeof answer.total === 'number' ? answer.total : rows.length;
      return { ...answer, data: rows, pagination: { hasMore: offset + rows.length < total } };
    },
    pageSize: PAGE,
  });
  return (
    <>
      {chosen && <Timeline tester={chosen} onBack={() => setChosen(null)} />}
      {/* Hidden, not removed: the list keeps its search and its place. */}
      <View style={chosen ? layout.hidden : layout.fill}>
        <ListPage
          right={false}
          onBack={() => backToDashboard(navigation)}
          backLabel="Retour au dashboard admin"
          list={list}
          keyOf={({ id, uuid }, index) => String(id ?? uuid ?? index)}
          renderItem={({ item }) => <TesterCard tester={item} onPress={() => setChosen(item)} />}
          empty={{
            icon: 'users',
            title: 'Aucun testeur trouvé',
            subtitle: search ? `Aucun résultat pour « ${search} ».` : 'Aucun utilisateur actif.',
          }}
        >
          <SearchField
            value={search}
            onChangeText={setSearch}
            placeholder="Rechercher par nom, email ou téléphone…"
            accessibilityLabel="Rechercher un testeur"
            style={styles.search}
          />
        </ListPage>
      </View>
    </>
  );
}

function TesterCard({ tester, onPress }: { tester: TesterSummary; onPress: () => void }) {
  const { name, email, avatar_url, uuid, role, last_login_at } = tester;
  const actions = Number(tester.totalActions) || 0;
  return (
    <Touch label={`Voir la timeline de ${name}`} onPress={onPress} style={styles.card}>
      <Avatar uri={avatar_url} name={name} size={44} userUuid={uuid} />
      <View style={layout.lines}>
        <TesterName name={name} role={role} />
        <ShortText lines={1} style={texts.small}>
          {email || '—'}
        </ShortText>
        <View style={styles.facts}>
          <View style={styles.fact}>
            <Icon name="log-in" size={12} color={Colors.textMuted} />
            <Text style={texts.fine}>{`${formatDateTime(last_login_at) || 'jamais'} ·`}</Text>
          </View>
          <View style={styles.fact}>
            <Icon name="activity" size={12} color={Colors.textMuted} />
            <Text style={texts.fine}>{`${actions} action${actions > 1 ? 's' : ''}`}</Text>
          </View>
        </View>
      </View>
      <Icon name="chevron-right" size={18} color={Colors.textMuted} />
    </Touch>
  );
}

const styles = themedStyles(() => ({
  search: { marginHorizontal: Spacing.md, marginBottom: Spacing.sm },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    ...frame(),
  },
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 4, marginTop: 2 },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 4 },
}));
