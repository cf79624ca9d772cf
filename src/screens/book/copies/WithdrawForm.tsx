import { Pressable, Text } from 'react-native';

import type { BookCopy } from '../../../api/books';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { Input } from '../../../components/inputs/Input';
import { toneColors, type Tone } from '../../../components/notices/tones';
import { a11yBtn, a11yChosen } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import type { CopyManager } from './useCopyManager';

const REASONS: [status: string, label: string, tone: Tone][] = [
  ['lost', 'Perdu', 'danger'],
  ['damaged', 'Abîmé', 'warning'],
  ['withdrawn', 'Retiré du catalogue', 'neutral'],
];

interface Props {
  copy: BookCopy;
  manager: CopyManager;
}

export function WithdrawForm({ copy, manager: { draft, change } }: Props) {
  return (
    <>
      <ChipGroup title="Raison du retrait">
        {REASONS.map(([status, label, tone]) => (
          <ReasonChip
            key={status}
            label={label}
            tone={tone}
            isChosen={status === draft.status}
            onPress={() => change({ status })}
          />
        ))}
      </ChipGroup>
      <Input
        multiline
        numberOfLines={2}
        label="Détails (optionnel)"
        placeholder="Expliquez la raison…"
        value={draft.reason}
        onChangeText={(reason) => change({ reason })}
        style={styles.field}
        inputStyle={styles.details}
      />
      {copy.active_borrow_id ? (
        <InfoBanner
          variant="warning"
          message="L'emprunt en cours sera clôturé automatiquement (marqué « retourné »)."
        />
      ) : null}
    </>
  );
}

interface ReasonChipProps {
  label: string;
  tone: Tone;
  isChosen: boolean;
  onPress: () => void;
}

/** Tells by its colour how bad the news is. */
function ReasonChip({ label, tone, isChosen, onPress }: ReasonChipProps) {
  const { text, background } = toneColors(tone);
  return (
    <Pressable
      {...a11yBtn(label)}
      {...a11yChosen(isChosen)}
      onPress={onPress}
      style={({ pressed }) => [
        styles.chip,
        isChosen && { borderColor: text, backgroundColor: background },
        pressed && styles.pressed,
      ]}
    >
      <Text style={[styles.label, isChosen && { color: text, fontFamily: Typography.sansBold }]}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  field: { marginBottom: 0 },
  details: { minHeight: 64 },
  chip: {
    justifyContent: 'center',
    minHeight: 44,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: 20,
    backgroundColor: Colors.bgCardDeep,
  },
  pressed: { opacity: 0.7 },
  label: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13 },
}));
