import { ScrollView, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Icon } from '../../../components/icons/Icon';
import { toneColors } from '../../../components/notices/tones';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { STRATEGY_EXPLAINER, type StrategyExplainer } from '../../../utils/recommendationStrategies';

interface Props {
  visible: boolean;
  onClose: () => void;
}

export function StrategiesSheet({ visible, onClose }: Props) {
  const { bottom } = useSafeAreaInsets();
  return (
    <BottomSheet
      visible={visible}
      title="Comment ça marche ?"
      maxHeight="80%"
      dimColor="rgba(0,0,0,0.5)"
      closeLabel="Fermer"
      onClose={onClose}
    >
      <ScrollView contentContainerStyle={[styles.content, { paddingBottom: Spacing.lg + bottom }]}>
        <Text style={styles.text}>
          Vos recommandations sont calculées à partir de votre activité de lecture. Voici les 3
          façons dont nous trouvons des livres pour vous :
        </Text>
        {STRATEGY_EXPLAINER.map((entry, index) => (
          <Entry key={entry.key} entry={entry} isFirst={index === 0} />
        ))}
        <Text style={styles.tip}>
          Astuce : utilisez le bouton ↻ en haut de l&apos;écran pour recalculer vos recommandations
          après avoir emprunté ou rendu un livre.
        </Text>
      </ScrollView>
    </BottomSheet>
  );
}

function Entry({ entry, isFirst }: { entry: StrategyExplainer; isFirst: boolean }) {
  const { text, background, frame } = toneColors(entry.colorKey);
  return (
    <View style={[styles.entry, !isFirst && styles.ruled]}>
      <View style={[styles.disc, { backgroundColor: background, borderColor: frame }]}>
        <Icon name={entry.icon} size={16} color={text} />
      </View>
      <View style={styles.words}>
        <Text style={styles.label}>{entry.label}</Text>
        <Text style={styles.text}>{entry.description}</Text>
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  content: { paddingHorizontal: Spacing.md },
  text: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 20 },
  entry: { flexDirection: 'row', gap: 12, paddingVertical: 12 },
  ruled: { borderTopWidth: 1, borderTopColor: Colors.borderFaint },
  disc: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 18,
  },
  words: { flex: 1, gap: 2 },
  label: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 15 },
  tip: {
    paddingTop: 12,
    borderTopWidth: 1,
    borderTopColor: Colors.borderFaint,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    fontStyle: 'italic',
    lineHeight: 20,
  },
}));
