import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import { challenges, type FriendChallenge } from '../../api/challenges';
import { apiErrorMessage } from '../../api/client/errors';
import { Icon, IconTouchable } from '../../components/icons/Icon';
import { Card } from '../../components/lists/Card';
import { StatusBadge } from '../../components/notices/StatusBadge';
import { ListPage } from '../../components/pages/ListPage';
import { ShortText } from '../../components/texts/ShortText';
import { usePaginatedList } from '../../hooks/usePaginatedList';
import { layout, texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Spacing } from '../../theme/tokens';
import { counted } from '../../utils/counted';
import { monthName } from './shared/challengeTexts';

const MAX_SHOWN = 50;

export function FriendChallengeHistoryScreen() {
  const navigation = useNavigation();
  const list = usePaginatedList({
    key: ['my challenges'],
    fetcher: () => challenges.mine(MAX_SHOWN),
    pageSize: Infinity,
    shows: ['challenges'],
    failure: apiErrorMessage,
    refusal: 'Erreur de chargement.',
  });
  const create = () => navigation.navigate('FriendChallengeCreate');
  return (
    <ListPage
      right={
        <IconTouchable name="plus" accessibilityLabel="Créer un nouveau défi" onPress={create} />
      }
      list={list}
      renderItem={({ item }) => <ChallengeCard challenge={item} />}
      empty={{
        icon: 'target',
        title: 'Aucun defi pour le moment',
        subtitle: 'Lancez votre premier defi de lecture entre amis !',
        action: create,
        actionLabel: 'Creer un defi',
      }}
      end={null}
    />
  );
}

function ChallengeCard({ challenge }: { challenge: FriendChallenge }) {
  const navigation = useNavigation();
  const { uuid, name, genre_filter: genre, target_count: target } = challenge;
  const month = monthName(challenge.month);
  return (
    <Card
      accessibilityLabel={`Défi ${name} — ${month}`}
      onPress={() => navigation.navigate('FriendChallengeDetail', { uuid })}
      style={styles.card}
    >
      <View style={layout.row}>
        <Icon name="target" size={14} />
        <Text style={texts.small}>{month}</Text>
      </View>
      <ShortText lines={2} style={texts.strong}>
        {name}
      </ShortText>
      <View style={layout.row}>
        {genre ? <StatusBadge label={genre} variant="gold" /> : null}
        <Text style={texts.small}>{counted(target, 'livre')}</Text>
      </View>
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: { gap: Spacing.xs },
}));
