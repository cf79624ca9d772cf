import { Text, View } from 'react-native';

import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../theme/tokens';
import { toneColors } from '../../theme/tones';
import { getStrategyExplainer } from '../../utils/recommendationStrategies';
import { Icon } from '../icons/Icon';
import { CenteredDialog } from '../sheets/CenteredDialog';

interface Props {
  strategy?: string | null;
  onClose: () => void;
}

export function StrategyTooltip({ strategy, onClose }: Props) {
  const explainer = getStrategyExplainer(strategy);
  const tone = explainer && toneColors(explainer.colorKey);
  return (
    <CenteredDialog
      visible={!!explainer}
      onClose={onClose}
      label={explainer?.label}
      outsideLabel="Fermer l'explication"
      style={styles.card}
    >
      {explainer && tone ? (
        <>
          <View
            style={[styles.band, { backgroundColor: tone.background, borderColor: tone.frame }]}
          >
            <Icon name={explainer.icon} size={16} color={tone.text} />
            <Text style={[styles.label, { color: tone.text }]}>{explainer.label}</Text>
          </View>
          <Text style={styles.description}>{explainer.description}</Text>
        </>
      ) : null}
    </CenteredDialog>
  );
}

const styles = themedStyles(() => ({
  // Taps pass through to the backdrop, which closes the dialog.
  card: { maxWidth: 340, pointerEvents: 'none' },
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: 12,
    borderBottomWidth: 1,
  },
  label: { flexShrink: 1, fontFamily: Typography.sansBold, fontSize: 15 },
  description: {
    padding: Spacing.md,
    color: Colors.text,
    fontFamily: Typography.sans,
    fontSize: 15,
    lineHeight: 22,
  },
}));
