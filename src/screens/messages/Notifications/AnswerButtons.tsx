import { View } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';

interface Props {
  /** The answer under way: true for a yes, false for a no. */
  answering?: boolean;
  onAnswer: (accepts: boolean) => void;
}

export function AnswerButtons({ answering, onAnswer }: Props) {
  const state = (accepts: boolean) => ({
    loading: answering === accepts,
    disabled: answering !== undefined,
    onPress: () => onAnswer(accepts),
  });
  return (
    <View style={styles.row}>
      <Button label="Accepter" size="card" look="green" {...state(true)} style={[styles.half, styles.accept]} />
      <Button label="Refuser" size="card" look="dangerOutline" {...state(false)} style={styles.half} />
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: Spacing.sm },
  half: { flex: 1 },
  accept: { backgroundColor: Colors.success },
}));
