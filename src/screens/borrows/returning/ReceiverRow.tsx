import { Linking, Text, View } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { IconLine } from '../../../components/texts/IconLine';
import { PhoneLink } from '../../../components/texts/PhoneLink';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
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

export function ReceiverRow({ relay, isChosen, disabled, onChoose, onWrite }: Props) {
  const { t } = useLanguage();
  const { name, returnable } = relay;
  const facts = (
    <>
      <RelayFacts
        relay={relay}
        kind={relay.kind}
        end={<RadioMark {...{ isChosen, returnable }} />}
      />
      {!returnable && (
        <Text style={[texts.small, styles.refusal]}>{t('borrows.return_sheet_no_manager')}</Text>
      )}
    </>
  );
  return (
    <View style={[styles.card, isChosen && styles.chosen, !returnable && styles.closed]}>
      {returnable ? (
        <Touch
          label={`Sélectionner ${name}`}
          hint={t('borrows.return_sheet_row_hint')}
          role="radio"
          isChosen={isChosen}
          disabled={disabled}
          onPress={() => onChoose(relay)}
          style={styles.facts}
        >
          {facts}
        </Touch>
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
            style={layout.fill}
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
            style={layout.fill}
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
  chosen: { borderColor: Colors.gold, backgroundColor: Colors.goldCard },
  closed: { borderColor: Colors.borderFaint, opacity: 0.65 },
  facts: { gap: Spacing.sm, padding: 12 },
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
}));
