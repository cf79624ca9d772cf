import { Platform, Text, View, type AccessibilityActionEvent } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';

const LABELS = ['À éviter', 'Décevant', 'Correct', 'Bien', 'Excellent'];

interface Props {
  rating: number;
  onChange: (rating: number) => void;
}

export function RatingField({ rating, onChange }: Props) {
  const spoken = `Note : ${rating} sur 5`;
  const step = ({ nativeEvent: { actionName } }: AccessibilityActionEvent) =>
    onChange(Math.max(0, Math.min(5, rating + (actionName === 'increment' ? 1 : -1))));
  return (
    <View>
      <FieldLabel>Votre note (optionnel)</FieldLabel>
      <View
        // Screen readers on phones adjust all stars as one control; in browsers they go from star to star.
        {...(Platform.OS === 'web'
          ? { role: 'group', 'aria-label': spoken }
          : {
              accessible: true,
              accessibilityRole: 'adjustable',
              accessibilityLabel: spoken,
              accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
              onAccessibilityAction: step,
            })}
        style={styles.stars}
      >
        {LABELS.map((label, index) => {
          const star = index + 1;
          const color = star <= rating ? Colors.gold : Colors.textFaint;
          return (
            <Touch
              key={label}
              label={`Attribuer ${counted(star, 'étoile')}`}
              isChosen={star === rating}
              onPress={() => onChange(star === rating ? 0 : star)}
              style={layout.tap}
            >
              <Icon name="star" size={32} color={color} fill={star <= rating ? color : 'none'} />
            </Touch>
          );
        })}
      </View>
      <Text style={[texts.accent, styles.label]}>{LABELS[rating - 1]}</Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  stars: { flexDirection: 'row', gap: Spacing.xs, marginLeft: -6 },
  label: { minHeight: 18, lineHeight: 18 },
}));
