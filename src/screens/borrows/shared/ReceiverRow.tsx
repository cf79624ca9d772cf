import { Linking, Pressable, Text, View } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { IconLine } from '../../../components/texts/IconLine';
import { PhoneLink } from '../../../components/texts/PhoneLink';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { a11yToggle } from '../../../utils/a11y';
import { haptic } from '../../../utils/haptic';
import { phoneLink } from '../../../utils/outsideLinks';
import { RelayFacts } from './RelayFacts';
import type { Relay } from './useRelays';

interface Props {
  relay: Relay;
  isChosen: boolean;
  disabled: boolean;
  onChoose: (relay: Relay) => void;
  onWrite: (relay: Relay) => void;
}

/** Somebody to whom the book can be brought back, or a relay that says why it takes none. */
export function ReceiverRow({ relay, isChosen, disabled, onChoose, onWrite }: Props) {
  const { t } = useLanguage();
  const { name, returnable } = relay;
  const facts = (
    <>
      <RelayFacts relay={relay} kind={relay.kind} end={<RadioMark {...{ isChosen, returnable }} />} />
      {!returnable && (
        <Text style={[texts.small, styles.refusal]}>{t('borrows.return_sheet_no_manager')}</Text>
      )}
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

/** Whom to ask before coming, and how. */
function RelayContact({ relay, onWrite }: Pick<Props, 'relay' | 'onWrite'>) {
  const { t } = useLanguage();
  const { uuid, name, phone, address, manager_name: manager } = relay;
  if (!phone && !manager && !address) return null;

  const callLabel = t('borrows.return_sheet_call_a11y', { name, phone });
  const call = (number: string) => {
    void haptic('light');
    Linking.openURL(phoneLink(number)).catch(() => undefined);
  };
  return (
    <View style={styles.contact}>
      <IconLine
        icon="user"
        text={manager && t('borrows.return_sheet_manager', { name: manager })}
      />
      <PhoneLink isUnderlined phone={phone} accessibilityLabel={callLabel} />
      <IconLine icon="map-pin" text={address} />
      <View style={styles.buttons}>
        {uuid ? (
          <Button
            size="card"
            look="outline"
            icon="message-circle"
            label={t('borrows.return_sheet_message')}
            accessibilityLabel={t('borrows.return_sheet_message_a11y', { name })}
            onPress={() => onWrite(relay)}
            style={styles.button}
          />
        ) : null}
        {phone ? (
          <Button
            size="card"
            look="outline"
            icon="phone"
            label={t('borrows.return_sheet_call')}
            accessibilityLabel={callLabel}
            onPress={() => call(phone)}
            style={styles.button}
          />
        ) : null}
      </View>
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
  refusal: { color: Colors.textFaint },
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
  contact: {
    marginHorizontal: 12,
    paddingVertical: 12,
    borderTopWidth: 1,
    borderTopColor: Colors.borderFaint,
  },
  buttons: { flexDirection: 'row', gap: Spacing.sm, marginTop: 6 },
  button: { flex: 1 },
}));
