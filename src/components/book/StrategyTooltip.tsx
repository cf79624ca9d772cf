import { Modal, Pressable, Text, View } from 'react-native';

import { a11yBtn } from '../../utils/a11y';
import { Icon } from '../icons/Icon';
import { TeziAlertLayer } from '../../feedback/TeziAlertLayer';
import { ToastLayer } from '../../feedback/ToastLayer';
import { useReduceMotion } from '../../hooks/useReduceMotion';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { getStrategyExplainer } from '../../utils/recommendationStrategies';
import { toneColors } from '../notices/tones';

interface Props {
  /** Open while this names a strategy that has an explanation. */
  strategy?: string | null;
  onClose: () => void;
}

export function StrategyTooltip({ strategy, onClose }: Props) {
  const reduceMotion = useReduceMotion();
  const explainer = getStrategyExplainer(strategy);
  if (!explainer) return null;

  const { label, icon, colorKey, description } = explainer;
  const { text, background, frame } = toneColors(colorKey);
  return (
    <Modal
      transparent
      animationType={reduceMotion ? 'none' : 'fade'}
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
      aria-label={label}
    >
      <View style={styles.layer}>
        <Pressable {...a11yBtn("Fermer l'explication")} onPress={onClose} style={styles.veil} />
        {/* A tap goes through to what closes it. */}
        <View style={styles.card}>
          <View style={[styles.band, { backgroundColor: background, borderColor: frame }]}>
            <Icon name={icon} size={16} color={text} />
            <Text style={[styles.label, { color: text }]}>{label}</Text>
          </View>
          <Text style={styles.description}>{description}</Text>
        </View>
      </View>
      <ToastLayer />
      <TeziAlertLayer />
    </Modal>
  );
}

const styles = themedStyles(() => ({
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: Spacing.lg },
  veil: { position: 'absolute', inset: 0, backgroundColor: 'rgba(0,0,0,0.4)' },
  card: {
    width: '100%',
    maxWidth: 340,
    overflow: 'hidden',
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
    pointerEvents: 'none',
  },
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
