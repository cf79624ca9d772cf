import { Text, View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import type { ThreadRow } from './threads';

export function ThreadToggle({
  row: { isOpen, replyCount, reactionCount },
  onPress,
}: {
  row: ThreadRow;
  onPress: () => void;
}) {
  return (
    <Touch
      label={`${isOpen ? 'Masquer' : 'Voir'} le fil de ${replyCount} réponse(s)`}
      onPress={onPress}
      style={styles.toggle}
    >
      <Icon name={isOpen ? 'chevron-down' : 'chevron-right'} size={12} />
      <Text style={[texts.small, texts.accent, layout.shrink]}>
        {isOpen ? 'Masquer le fil' : `${counted(replyCount, 'réponse')} — Voir le fil`}
      </Text>
      {!isOpen && reactionCount > 0 && (
        <View style={styles.badge}>
          <Text style={texts.fine}>{counted(reactionCount, 'réaction')}</Text>
        </View>
      )}
    </Touch>
  );
}

const styles = themedStyles(() => ({
  toggle: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 6,
    minHeight: 44,
    marginLeft: 44,
    marginTop: -14,
  },
  badge: {
    paddingHorizontal: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.full,
  },
}));
