import { Pressable, Text, View } from 'react-native';

import { a11yHdr } from '../../platform/a11y';
import { texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../theme/tokens';
import { Touch } from '../buttons/Touch';
import { Layer } from '../sheets/Layer';
import { REACTION_EMOJI } from './reactionEmoji';

interface Props {
  visible: boolean;
  onClose: () => void;
  onPick: (emoji: string) => void;
}

export const ReactionPicker = ({ visible, onClose, onPick }: Props) => (
  <Layer visible={visible} onClose={onClose} label="Réagir" animation="fade">
    <View style={styles.room}>
      <View style={styles.sheet}>
        <Text {...a11yHdr(2)} style={[texts.medium, texts.bold, texts.centred]}>
          Réagir
        </Text>
        <View style={styles.row}>
          {REACTION_EMOJI.map((emoji) => (
            <Touch
              key={emoji}
              label={`Réagir avec ${emoji}`}
              onPress={() => onPick(emoji)}
              style={styles.choice}
            >
              <Text allowFontScaling={false} style={styles.emoji}>
                {emoji}
              </Text>
            </Touch>
          ))}
        </View>
      </View>
      <Pressable
        accessibilityLabel="Fermer"
        accessibilityRole="button"
        tabIndex={-1}
        onPress={onClose}
        style={styles.dim}
      />
    </View>
  </Layer>
);

const styles = themedStyles(() => ({
  room: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: Spacing.lg },
  dim: { position: 'absolute', inset: 0, zIndex: -1, backgroundColor: 'rgba(0,0,0,0.5)' },
  sheet: {
    gap: Spacing.md,
    width: '100%',
    maxWidth: 320,
    padding: Spacing.md,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
  },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  choice: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 48,
    height: 48,
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
  },
  emoji: { fontSize: 24 },
}));
