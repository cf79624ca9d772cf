import { Text, View, type AccessibilityActionEvent } from 'react-native';

import { minHitSlop } from '../../platform/a11y';
import { layout, texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';
import { FieldLabel } from './FieldLabel';

interface Props {
  value?: number | string | null;
  onChange: (value: number) => void;
  min?: number;
  max?: number;
  step?: number;
  label?: string;
  hint?: string;
}

export function QuantityStepper({
  value,
  onChange,
  min = 1,
  max = 50,
  step = 1,
  label,
  hint,
}: Props) {
  const shown = Math.min(Math.max(Number(value) || min, min), max);
  const less = Math.max(shown - step, min);
  const more = Math.min(shown + step, max);
  const change = (next: number) => {
    if (next !== shown) onChange(next);
  };
  const onAction = ({ nativeEvent }: AccessibilityActionEvent) =>
    change(nativeEvent.actionName === 'increment' ? more : less);

  return (
    <View style={layout.stack}>
      {label ? <FieldLabel>{label}</FieldLabel> : null}
      <View style={styles.row}>
        <StepButton
          icon="minus"
          label={`Diminuer à ${less}`}
          disabled={shown <= min}
          onPress={() => change(less)}
        />
        <View
          accessible
          accessibilityRole="adjustable"
          accessibilityLabel={`${label || 'Quantité'} : ${shown}`}
          accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
          onAccessibilityAction={onAction}
          aria-valuemin={min}
          aria-valuemax={max}
          aria-valuenow={shown}
        >
          <Text style={styles.value}>{shown}</Text>
        </View>
        <StepButton
          icon="plus"
          label={`Augmenter à ${more}`}
          disabled={shown >= max}
          onPress={() => change(more)}
        />
      </View>
      {hint ? <Text style={texts.small}>{hint}</Text> : null}
    </View>
  );
}

interface StepButtonProps {
  icon: 'minus' | 'plus';
  label: string;
  disabled: boolean;
  onPress: () => void;
}

function StepButton({ icon, label, disabled, onPress }: StepButtonProps) {
  return (
    <Touch
      label={label}
      hitSlop={minHitSlop}
      disabled={disabled}
      onPress={onPress}
      style={[layout.tap, styles.button, disabled && styles.disabled]}
    >
      <Icon name={icon} size={18} color={disabled ? Colors.textFaint : Colors.gold} />
    </Touch>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.md },
  button: {
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldBg,
  },
  disabled: { opacity: 0.35 },
  value: {
    minWidth: 40,
    color: Colors.text,
    fontFamily: Typography.sansBold,
    fontSize: 20,
    textAlign: 'center',
  },
}));
