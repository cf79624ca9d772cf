import { Text, View } from 'react-native';

import type { DailyRiddle } from '../../../api/riddles';
import { a11yText } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';
import { isOver, RIDDLE_CLUE_LABELS } from './riddleTexts';

interface Props {
  riddle: DailyRiddle;
  latestClue?: string | null;
}

export function ClueGrid({ riddle, latestClue }: Props) {
  const clues = riddle.clues_revealed ?? [];
  return (
    <View style={layout.wrap}>
      {RIDDLE_CLUE_LABELS.map((label, index) => {
        const clue = clues[index];
        const isNext = !isOver(riddle) && index === clues.length;
        const spoken = isNext
          ? `${label} — indice en cours, à découvrir au prochain essai`
          : `${label} non révélé`;
        return (
          <View
            key={label}
            {...a11yText(clue === undefined ? spoken : `${label} : ${clue}`)}
            style={[
              styles.slot,
              clue !== undefined && styles.revealed,
              isNext && styles.next,
              clue !== undefined && clue === latestClue && styles.latest,
            ]}
          >
            <Text style={texts.label}>{label}</Text>
            <Text numberOfLines={3} style={clue === undefined ? texts.muted : texts.strong}>
              {clue ?? (isNext ? 'Prochain...' : '???')}
            </Text>
          </View>
        );
      })}
    </View>
  );
}

const styles = themedStyles(() => ({
  slot: {
    flexBasis: '45%',
    flexGrow: 1,
    gap: 2,
    minHeight: 64,
    padding: 12,
    borderWidth: 2,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  revealed: { backgroundColor: Colors.bgInput },
  next: { borderColor: Colors.gold, backgroundColor: Colors.goldCard },
  latest: { borderColor: Colors.gold },
}));
