import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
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

/** A tap on a choice only marks it and opens the salon: the vote itself is given there. */
export function HomePollCard({ poll }: { poll?: ActivePoll | null }) {
  const navigation = useNavigation();
  const [choice, setChoice] = useState<{ poll: string; option: number } | null>(null);
  if (!poll) return null;
  const isMultiple = !!poll.is_multiple;
  const chosen = choice?.poll === poll.uuid ? choice.option : null;
  const hasVoted = chosen !== null;
  const { salon_uuid: salon, salon_name: name } = poll;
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
            isChosen={hasVoted && (isMultiple || chosen === index)}
            disabled={hasVoted && !isMultiple}
            accessibilityLabel={`Voter pour : ${text}`}
            onPress={() => {
              setChoice({ poll: poll.uuid, option: index });
              openSalon();
            }}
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
