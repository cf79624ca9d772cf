import { Linking, Pressable, Share, Text, View } from 'react-native';

import { a11yBtn } from '../../utils/a11y';
import { Icon, type IconProps } from '../icons/Icon';
import { useToast } from '../../feedback/ToastProvider';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { smsLink, whatsappTextLink } from '../../utils/outsideLinks';
import { useTapGuard } from './useTapGuard';

interface Props {
  message: string;
  /** Of the phone's share sheet, which opens where WhatsApp is missing. */
  title: string;
  /** A text message is shorter. */
  sms: string;
  /** Said when the message cannot be shared. */
  failure: string;
}

/** Sends a code to someone who is not there to scan it. */
export function SharingButtons({ message, title, sms, failure }: Props) {
  const { showToast } = useToast();

  const shareViaWhatsApp = async () => {
    const link = whatsappTextLink(message);
    try {
      if (await Linking.canOpenURL(link)) await Linking.openURL(link);
      else await Share.share({ message, title });
    } catch {
      showToast(failure, 'error');
    }
  };
  const shareViaSMS = () =>
    Linking.openURL(smsLink(sms)).catch(() => showToast("Impossible d'ouvrir les SMS", 'error'));

  return (
    <View style={styles.row}>
      <SharingButton
        icon={{ name: 'mci:whatsapp', color: Colors.green }}
        label="WhatsApp"
        accessibilityLabel="Partager le code via WhatsApp"
        onPress={shareViaWhatsApp}
      />
      <SharingButton
        icon={{ name: 'message-square' }}
        label="SMS"
        accessibilityLabel="Partager le code par SMS"
        onPress={shareViaSMS}
      />
    </View>
  );
}

interface ButtonProps {
  icon: IconProps;
  label: string;
  accessibilityLabel: string;
  onPress: () => Promise<unknown>;
}

function SharingButton({ icon, label, accessibilityLabel, onPress }: ButtonProps) {
  const press = useTapGuard(onPress);
  return (
    <Pressable
      {...a11yBtn(accessibilityLabel)}
      onPress={press}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <Icon size={18} {...icon} />
      <Text style={styles.label}>{label}</Text>
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  row: { alignSelf: 'stretch', flexDirection: 'row', gap: 12 },
  button: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
    minHeight: 48,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  pressed: { opacity: 0.7 },
  label: { color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 14 },
}));
