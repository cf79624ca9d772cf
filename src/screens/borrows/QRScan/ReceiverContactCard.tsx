import { useNavigation } from '@react-navigation/native';
import { Linking, Text, View } from 'react-native';

import type { QrPayload, ReceiverContact } from '../../../api/handovers';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { IconLine } from '../../../components/texts/IconLine';
import { PhoneLink } from '../../../components/texts/PhoneLink';
import { useToast } from '../../../feedback/useToast';
import { openConversationSafely } from '../../../hooks/conversations';
import { MIN_TAP_SIZE } from '../../../platform/a11y';
import type { IconName } from '../../../theme/iconName';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';
import { mailLink, phoneLink } from '../../../utils/outsideLinks';
import { addressLine } from '../../../utils/positions';

interface Props extends Pick<QrPayload, 'receiverName' | 'receiverUserUuid'> {
  contact: ReceiverContact;
  borrowUuid?: string;
}

/** A phone without an app for the link does nothing: the number or address can still be read. */
const open = (link: string) => void Linking.openURL(link).catch(() => undefined);

export function ReceiverContactCard(props: Props) {
  const { contact, borrowUuid, receiverName, receiverUserUuid } = props;
  const navigation = useNavigation();
  const { showToast } = useToast();
  const { phone, email } = contact;
  const name = contact.depotName || receiverName || 'Récepteur';
  const address = addressLine(contact);
  const focusLat = parseFloat(`${contact.latitude}`);
  const focusLng = parseFloat(`${contact.longitude}`);
  if (!phone && !email && !address) return null;

  const showOnMap = () =>
    navigation.navigate('Map', {
      focusLat,
      focusLng,
      focusLabel: name,
      ...(address && { focusSub: address }),
    });
  const write = () =>
    openConversationSafely(navigation, receiverUserUuid, name, showToast, {
      skipFriendCheck: true,
      bookUuid: borrowUuid,
    });
  const call = () => open(phoneLink(phone ?? ''));
  const mail = () => open(mailLink(email ?? ''));
  const best = receiverUserUuid
    ? { label: 'Contacter (message)', reach: write }
    : phone
      ? { label: 'Appeler', reach: call }
      : { label: 'Envoyer un email', reach: mail };

  return (
    <View style={styles.card}>
      <View style={styles.header}>
        <Icon name="users" size={16} color={Colors.gold} />
        <Text style={[texts.label, texts.accent]}>Contact du récepteur</Text>
      </View>
      <IconLine icon="user" text={name} lines={1} />
      <PhoneLink isUnderlined phone={phone} />
      {!!email && (
        <ContactLink
          icon="mail"
          text={email}
          accessibilityLabel={`Envoyer un email à ${email}`}
          onPress={mail}
        />
      )}
      <IconLine icon="map-pin" text={address} lines={2} />
      {!Number.isNaN(focusLat + focusLng) && (
        <ContactLink
          icon="map"
          text="Voir sur la carte"
          accessibilityLabel={`Voir la position de ${name} sur la carte`}
          onPress={showOnMap}
        />
      )}
      {!!(receiverUserUuid || phone || email) && (
        <GoldButton
          icon="message-circle"
          label={best.label}
          accessibilityLabel={`Contacter ${name}`}
          onPress={best.reach}
          style={styles.button}
        />
      )}
    </View>
  );
}

interface LinkProps {
  icon: IconName;
  text: string;
  accessibilityLabel: string;
  onPress: () => void;
}

function ContactLink({ icon, text, accessibilityLabel, onPress }: LinkProps) {
  return (
    <Touch label={accessibilityLabel} role="link" onPress={onPress} style={styles.link}>
      <Icon name={icon} size={14} color={Colors.gold} />
      <Text style={[texts.link, styles.linkText]}>{text}</Text>
    </Touch>
  );
}

const styles = themedStyles(() => ({
  card: {
    alignSelf: 'stretch',
    gap: 8,
    padding: 14,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.lg,
    backgroundColor: Colors.goldCard,
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  // As high as a finger needs, without pushing the lines around it apart.
  link: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: MIN_TAP_SIZE,
    marginVertical: -10,
  },
  linkText: { flexShrink: 1, textDecorationLine: 'underline' },
  button: { marginTop: 4 },
}));
