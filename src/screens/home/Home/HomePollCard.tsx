import { useNavigation } from '@react-navigation/native';
import { Text } from 'react-native';

import type { ActivePoll } from '../../../api/salons';
import { Button } from '../../../components/buttons/Button';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { Card } from '../../../components/lists/Card';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { SectionHead } from './SectionHead';

/** A tap on a choice opens the salon: the vote itself is given there. */
export function HomePollCard({ poll }: { poll?: ActivePoll | null }) {
  const navigation = useNavigation();
  if (!poll) return null;
  const { salon_uuid: salon, salon_name: name, my_votes: votes = [] } = poll;
  const hasVoted = votes.length > 0;
  const openSalon = () => {
    if (salon) navigation.navigate('CorvaneRoom', { uuid: salon, initialTab: 'polls' });
  };
  return (
    <Card style={styles.card}>
      <SectionHead icon="bar-chart" title="Sondage du jour">
        {name ? <StatusBadge label={name} style={styles.salon} /> : null}
      </SectionHead>
      <Text style={texts.heading}>{poll.question}</Text>
      {poll.options?.map((option, index) => {
        const text = typeof option === 'string' ? option : option.text;
        return (
          <ChoiceRow
            key={index}
            title={text}
            titleLines={1}
            mark="check"
            isChosen={votes.includes(index)}
            disabled={hasVoted && !poll.is_multiple}
            accessibilityLabel={`Voter pour : ${text}`}
            onPress={openSalon}
          />
        );
      })}
      {hasVoted && (
        <Text style={[texts.small, texts.italic]}>Merci ! Voir les résultats dans le salon.</Text>
      )}
      {salon ? (
        <Button
          look="outline"
          icon="message-circle"
          label="Rejoindre la discussion"
          accessibilityLabel={`Rejoindre la discussion dans ${name ?? ''}`}
          onPress={openSalon}
        />
      ) : null}
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: { gap: Spacing.sm, marginBottom: 0, borderColor: Colors.goldBorder },
  salon: { maxWidth: 120, alignSelf: 'center' },
}));
