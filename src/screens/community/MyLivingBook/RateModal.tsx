import { useState } from 'react';
import { Text, View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { Input } from '../../../components/inputs/Input';
import { MIN_TAP_SIZE } from '../../../platform/a11y';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import {
  LivingBookSheet,
  useEntries,
  writtenIn,
  type LivingBookFormProps,
} from '../shared/LivingBookSheet';

interface Props extends LivingBookFormProps {
  sessionLabel?: string | null;
  onConfirm: (rating: { rating: number; comment: string | null }) => void;
}

const EMPTY = { rating: 0, comment: '' };

export function RateModal({ sessionLabel, visible, submitting, onClose, onConfirm }: Props) {
  const [{ rating, comment }, change] = useEntries(visible, EMPTY);
  return (
    <LivingBookSheet
      visible={visible}
      onClose={onClose}
      submitting={submitting}
      title="Noter cette session"
      confirm={{
        label: 'Envoyer',
        accessibilityLabel: 'Envoyer ma note',
        disabled: rating === 0,
        onPress: () => onConfirm({ rating, comment: writtenIn(comment) }),
      }}
    >
      {sessionLabel ? <Text style={[texts.muted, styles.session]}>{sessionLabel}</Text> : null}
      <FieldLabel required>Votre note</FieldLabel>
      <StarPicker value={rating} onChange={(star) => change({ rating: star })} />
      <Input
        label="Commentaire (optionnel)"
        accessibilityLabel="Commentaire sur la session"
        placeholder="Partagez votre ressenti sur cette rencontre…"
        multiline
        value={comment}
        editable={!submitting}
        onChangeText={(text) => change({ comment: text })}
      />
    </LivingBookSheet>
  );
}

interface StarPickerProps {
  value: number;
  onChange: (star: number) => void;
}

function StarPicker({ value, onChange }: StarPickerProps) {
  const [pressed, setPressed] = useState(0);
  return (
    <View style={styles.stars}>
      {[1, 2, 3, 4, 5].map((star) => {
        const isGold = star <= (pressed || value);
        return (
          <Touch
            key={star}
            label={counted(star, 'étoile')}
            isChosen={star === value}
            hitSlop={0}
            pressedStyle={{}}
            onPressIn={() => setPressed(star)}
            onPressOut={() => setPressed(0)}
            onPress={() => onChange(star)}
            style={styles.star}
          >
            <Icon
              name="star"
              size={28}
              color={isGold ? Colors.gold : Colors.textFaint}
              fill={isGold ? Colors.gold : 'none'}
            />
          </Touch>
        );
      })}
    </View>
  );
}

const styles = themedStyles(() => ({
  session: { marginBottom: Spacing.md, ...texts.italic },
  stars: {
    flexDirection: 'row',
    gap: Spacing.xs,
    marginBottom: Spacing.md,
    marginLeft: -Spacing.sm,
  },
  star: {
    width: MIN_TAP_SIZE,
    height: MIN_TAP_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
  },
}));
