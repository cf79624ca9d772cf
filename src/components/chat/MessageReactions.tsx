import { useState } from 'react';
import { View } from 'react-native';

import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../theme/tokens';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';
import { ReactionChip } from './ReactionChip';
import { ReactionPicker } from './ReactionPicker';

interface Props {
  reactions?: { emoji: string; count: number; userReacted: boolean }[];
  onReact: (emoji: string) => void;
  onRemoveReaction: (emoji: string) => void;
}

export function MessageReactions({ reactions = [], onReact, onRemoveReaction }: Props) {
  const [isPicking, setPicking] = useState(false);
  if (reactions.length === 0) return null;
  return (
    <View style={styles.row}>
      {reactions.map(({ emoji, count, userReacted }) => (
        <ReactionChip
          key={emoji}
          emoji={emoji}
          count={count}
          isMine={userReacted}
          label={`${emoji} — ${count} réaction(s)${userReacted ? ' — tap pour retirer' : ' — tap pour réagir'}`}
          onPress={() => (userReacted ? onRemoveReaction : onReact)(emoji)}
        />
      ))}
      <Touch label="Ajouter une autre réaction" onPress={() => setPicking(true)} style={styles.add}>
        <Icon name="plus" size={12} color={Colors.textMuted} />
      </Touch>
      <ReactionPicker
        visible={isPicking}
        onClose={() => setPicking(false)}
        onPick={(emoji) => {
          onReact(emoji);
          setPicking(false);
        }}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.xs, marginTop: Spacing.xs },
  add: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 24,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
  },
}));
