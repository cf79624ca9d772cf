import { Text, View } from 'react-native';

import type { MemberSummary } from '../../../api/members';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { Avatar } from '../../../components/members/Avatar';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { Roomy } from '../../../components/texts/Roomy';
import { WholeWords } from '../../../components/texts/WholeWords';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';

const MEDALS = ['#8B4513', '#001F5B', '#1A4D3A'];
const MOST_STARS = 10;

interface Props {
  member: MemberSummary;
  rank: number;
  onPress: () => void;
}

export function ContributorRow({ member, rank, onPress }: Props) {
  const { review_count: reviews = 0, total_borrows: exchanges = 0 } = member;
  const name = member.pseudo || member.name;
  const rating = member.rating ?? 0;
  const medal = MEDALS[rank - 1];
  const written = counted(reviews, 'revue');
  return (
    <Card
      accessibilityLabel={`${rank}. ${name}, ${written}`}
      onPress={onPress}
      style={[styles.row, medal !== undefined && styles.first]}
    >
      <View style={styles.rank}>
        {medal ? (
          <Icon name="mci:medal" size={26} color={medal} />
        ) : (
          <Text style={texts.medium}>{rank}</Text>
        )}
      </View>
      <Avatar uri={member.avatar_url} name={name} size={medal ? 52 : 44} userUuid={member.uuid} />
      <View style={styles.facts}>
        <Roomy style={styles.texts}>
          <View style={styles.line}>
            <WholeWords style={[texts.strong, layout.shrink, medal && styles.gold]}>
              {name}
            </WholeWords>
            {!!member.is_relay_member && (
              <StatusBadge icon="map-pin" label="Relais" variant="gold" />
            )}
          </View>
          <Text style={texts.small}>{member.city}</Text>
          <View style={styles.stars}>
            {Array.from({ length: Math.min(reviews, MOST_STARS) }, (_, star) => (
              <Icon key={star} name="star" size={12} color={Colors.gold} fill={Colors.gold} />
            ))}
            {reviews > MOST_STARS && <Text style={texts.fine}>{`+${reviews - MOST_STARS}`}</Text>}
            {rating > 0 && <Text style={texts.fine}>{` · ⭐ ${rating.toFixed(1)}`}</Text>}
          </View>
        </Roomy>
        <View style={styles.score}>
          <Text style={[styles.count, medal && styles.gold]}>{reviews}</Text>
          <Text style={texts.fine}>{reviews > 1 ? 'revues' : 'revue'}</Text>
          <Text style={texts.fine}>{`${exchanges} échanges`}</Text>
        </View>
      </View>
    </Card>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, padding: 12 },
  first: { borderColor: Colors.gold, backgroundColor: Colors.goldCard },
  rank: { width: 28, alignItems: 'center' },
  facts: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Spacing.xs },
  texts: { gap: 2 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Spacing.xs },
  gold: { color: Colors.gold },
  stars: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 1 },
  // Stays on the right also where large text moves it below the name.
  score: { alignItems: 'center', marginLeft: 'auto' },
  count: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 22, lineHeight: 28 },
}));
