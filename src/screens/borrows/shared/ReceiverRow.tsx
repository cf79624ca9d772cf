import { Pressable, Text, View } from 'react-native';

import { a11yToggle } from '../../../utils/a11y';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import type { Relay } from './relay';
import { RelayContact } from './RelayContact';
import { RelayFacts } from './RelayFacts';

interface Props {
  relay: Relay;
  isChosen: boolean;
  disabled: boolean;
  onChoose: (relay: Relay) => void;
  /** Without it nobody can be written to. */
  onWrite?: (relay: Relay) => void;
}

/** Somebody to whom the book can be brought back, or a relay that says why it takes none. */
export function ReceiverRow({ relay, isChosen, disabled, onChoose, onWrite }: Props) {
  const { t } = useLanguage();
  const { name, returnable } = relay;
  const facts = (
    <>
      <RelayFacts relay={relay} kind={relay.kind} end={<RadioMark {...{ isChosen, returnable }} />} />
      {!returnable && <Text style={styles.refusal}>{t('borrows.return_sheet_no_manager')}</Text>}
    </>
  );
  return (
    <View style={[styles.card, isChosen && styles.chosen, !returnable && styles.closed]}>
      {returnable ? (
        <Pressable
          {...a11yToggle(`Sélectionner ${name}`, isChosen)}
          accessibilityRole="radio"
          accessibilityState={{ checked: isChosen, disabled }}
          accessibilityHint={t('borrows.return_sheet_row_hint')}
          disabled={disabled}
          onPress={() => onChoose(relay)}
          style={({ pressed }) => [styles.facts, pressed && styles.pressed]}
        >
          {facts}
        </Pressable>
      ) : (
        <View style={styles.facts}>{facts}</View>
      )}
      {relay.kind !== 'org' && <RelayContact relay={relay} onWrite={onWrite} />}
    </View>
  );
}

function RadioMark({ isChosen, returnable }: { isChosen: boolean; returnable: boolean }) {
  return (
    <View style={[styles.ring, isChosen && styles.goldRing, !returnable && styles.faintRing]}>
      {isChosen && <View style={styles.dot} />}
    </View>
  );
}

const styles = themedStyles(() => ({
  card: {
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bg,
  },
  chosen: { borderColor: Colors.gold, backgroundColor: Colors.goldBg },
  closed: { borderColor: Colors.borderFaint, opacity: 0.65 },
  facts: { gap: Spacing.sm, padding: 12 },
  pressed: { opacity: 0.7 },
  refusal: {
    color: Colors.textFaint,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 18,
  },
  ring: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: Colors.textMuted,
    borderRadius: Radius.full,
  },
  goldRing: { borderColor: Colors.gold },
  faintRing: { borderColor: Colors.borderFaint },
  dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: Colors.gold },
}));
