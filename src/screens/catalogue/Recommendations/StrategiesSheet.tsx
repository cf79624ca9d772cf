import { Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { toneColors } from '../../../theme/tones';
import {
  STRATEGY_EXPLAINER,
  type StrategyExplainer,
} from '../../../utils/recommendationStrategies';

interface Props {
  visible: boolean;
  onClose: () => void;
}

export function StrategiesSheet({ visible, onClose }: Props) {
  return (
    <BottomSheet
      visible={visible}
      title="Comment ça marche ?"
      maxHeight="80%"
      dimColor="rgba(0,0,0,0.5)"
      closeLabel="Fermer"
      onClose={onClose}
      bodyStyle={styles.body}
    >
      <Text style={texts.small}>
        Vos recommandations sont calculées à partir de votre activité de lecture. Voici les 3 façons
        dont nous trouvons des livres pour vous :
      </Text>
      {STRATEGY_EXPLAINER.map((entry, index) => (
        <Entry key={entry.key} entry={entry} isFirst={index === 0} />
      ))}
      <Text style={[texts.small, styles.tip]}>
        Astuce : utilisez le bouton ↻ en haut de l&apos;écran pour recalculer vos recommandations
        après avoir emprunté ou rendu un livre.
      </Text>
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
      <View style={layout.lines}>
        <Text style={texts.strong}>{entry.label}</Text>
        <Text style={texts.small}>{entry.description}</Text>
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  body: { gap: 0, paddingTop: 0 },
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
  tip: {
    paddingTop: 12,
    borderTopWidth: 1,
    borderTopColor: Colors.borderFaint,
    ...texts.italic,
  },
}));
