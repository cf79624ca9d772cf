import { Linking, Pressable, Text, View } from 'react-native';

import { ActionButton } from '../../../components/buttons/ActionButton';
import { a11yBtn, MIN_TAP_SIZE } from '../../../utils/a11y';
import { Icon, type IconName } from '../../../components/icons/Icon';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { phoneLink } from '../../../utils/outsideLinks';
import type { Relay } from './relay';

interface Props {
  relay: Relay;
  onWrite?: (relay: Relay) => void;
}

/** Whom to ask before coming, and how. */
export function RelayContact({ relay, onWrite }: Props) {
  const { t } = useLanguage();
  const { uuid, name, phone, address, manager_name: manager } = relay;
  if (!phone && !manager && !address) return null;

  const callLabel = t('borrows.return_sheet_call_a11y', { name, phone });
  const call = (number: string) => {
    void haptic('light');
    Linking.openURL(phoneLink(number.trim())).catch(() => undefined);
  };
  return (
    <View style={styles.block}>
      {manager ? (
        <Fact icon="user" text={t('borrows.return_sheet_manager', { name: manager })} />
      ) : null}
      {phone ? (
        <Pressable
          {...a11yBtn(callLabel)}
          onPress={() => call(phone)}
          style={({ pressed }) => [styles.phone, pressed && styles.pressed]}
        >
          <Icon name="phone" size={14} color={Colors.gold} />
          <Text style={styles.number}>{phone}</Text>
        </Pressable>
      ) : null}
      {address ? <Fact icon="map-pin" text={address} /> : null}
      <View style={styles.buttons}>
        {uuid && onWrite ? (
          <ActionButton
            icon="message-circle"
            label={t('borrows.return_sheet_message')}
            accessibilityLabel={t('borrows.return_sheet_message_a11y', { name })}
            onPress={() => onWrite(relay)}
            style={styles.button}
          />
        ) : null}
        {phone ? (
          <ActionButton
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

const Fact = ({ icon, text }: { icon: IconName; text: string }) => (
  <View style={styles.fact}>
    <Icon name={icon} size={14} color={Colors.textMuted} style={styles.icon} />
    <Text style={styles.text}>{text}</Text>
  </View>
);

const styles = themedStyles(() => ({
  block: {
    gap: 6,
    marginHorizontal: 12,
    paddingVertical: 12,
    borderTopWidth: 1,
    borderTopColor: Colors.borderFaint,
  },
  fact: { flexDirection: 'row', gap: Spacing.sm },
  icon: { marginTop: 2 },
  text: {
    flex: 1,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 18,
  },
  // As high as a finger needs, without pushing the lines around it apart.
  phone: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: Spacing.sm,
    minHeight: MIN_TAP_SIZE,
    marginVertical: -10,
    paddingRight: 12,
  },
  pressed: { opacity: 0.6 },
  number: {
    color: Colors.gold,
    fontFamily: Typography.sansMedium,
    fontSize: 13,
    lineHeight: 18,
    textDecorationLine: 'underline',
  },
  buttons: { flexDirection: 'row', gap: Spacing.sm, marginTop: 2 },
  button: { flex: 1 },
}));
