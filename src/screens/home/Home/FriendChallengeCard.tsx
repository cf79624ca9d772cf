import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { FriendChallenge } from '../../../api/challenges';
import { Button } from '../../../components/buttons/Button';
import { ProgressBar } from '../../../components/figures/ProgressBar';
import { IconTouchable } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { AvatarStack } from '../../../components/members/AvatarStack';
import { useAuth } from '../../../session/AuthProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { formatDate } from '../../../utils/dates';
import { SectionHead } from './SectionHead';

function monthOf(month?: string | null): string {
  const name = formatDate(month, { weekday: undefined, day: undefined, year: undefined });
  return name.charAt(0).toUpperCase() + name.slice(1);
}

export function FriendChallengeCard({ challenges }: { challenges: FriendChallenge[] }) {
  const navigation = useNavigation();
  const { user } = useAuth();
  const [challenge] = challenges;
  if (!challenge) {
    return (
      <Card style={styles.card}>
        <SectionHead icon="target" title="Défi entre amis" />
        <Text style={texts.strong}>Lancez un défi de lecture</Text>
        <Text style={texts.muted}>Invitez 1 à 3 amis, fixez un objectif de livres ce mois-ci.</Text>
        <Button
          icon="plus"
          label="Créer un défi"
          accessibilityLabel="Créer un défi entre amis"
          onPress={() => navigation.navigate('FriendChallengeCreate')}
        />
      </Card>
    );
  }
  const { uuid, name, genre_filter: genre, target_count: target, participants = [] } = challenge;
  // The service may name another reader first: their books would pass for the member's own.
  const own = participants.find((reader) => reader.uuid === user?.uuid) ?? participants[0];
  const progress = own?.progress ?? 0;
  const share = target > 0 ? Math.min(100, (100 * progress) / target) : 0;
  return (
    <Card style={styles.card}>
      <SectionHead icon="target" title="Défi entre amis">
        <Text style={texts.small}>{monthOf(challenge.month)}</Text>
        <IconTouchable
          name="clock"
          size={18}
          accessibilityLabel="Voir mes défis"
          onPress={() => navigation.navigate('FriendChallengeHistory')}
        />
      </SectionHead>
      <Text style={texts.strong}>{name}</Text>
      {genre ? <Text style={texts.small}>Genre : {genre}</Text> : null}
      <ProgressBar percent={share} trackColor={Colors.borderFaint} />
      <Text style={[texts.small, styles.count]}>{`${progress} / ${target} livres`}</Text>
      <View style={layout.row}>
        <Text style={texts.small}>Avec :</Text>
        <AvatarStack members={participants.slice(0, 4)} size={28} />
      </View>
      <Button
        look="outline"
        endIcon="chevron-right"
        label="Voir le défi"
        accessibilityLabel={`Voir le détail du défi ${name}`}
        onPress={() => navigation.navigate('FriendChallengeDetail', { uuid })}
      />
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: { gap: Spacing.sm, marginBottom: 0 },
  count: { textAlign: 'right' },
}));
