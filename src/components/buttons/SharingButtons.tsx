import { Linking, Text, View } from 'react-native';

import { useToast } from '../../feedback/useToast';
import { shareText } from '../../platform/device/shareText';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { smsLink, whatsappTextLink } from '../../utils/outsideLinks';
import { Icon, type IconProps } from '../icons/Icon';
import { Touch } from './Touch';

interface Props {
  message: string;
  /** For the phone's share sheet, which opens where WhatsApp is missing. */
  title: string;
  sms: string;
  failure: string;
  accessibilityLabels?: [whatsApp: string, sms: string];
  isFilled?: boolean;
}

const WHATSAPP_GREEN = '#25D366';

export function SharingButtons({
  message,
  title,
  sms,
  failure,
  accessibilityLabels = ['Partager le code via WhatsApp', 'Partager le code par SMS'],
  isFilled = false,
}: Props) {
  const { showToast } = useToast();

  const shareViaWhatsApp = async () => {
    const link = whatsappTextLink(message);
    try {
      if (await Linking.canOpenURL(link)) await Linking.openURL(link);
      else await shareText(message, title);
    } catch {
      showToast(failure, 'error');
    }
  };
  const shareViaSMS = () =>
    Linking.openURL(smsLink(sms)).catch(() => showToast("Impossible d'ouvrir les SMS", 'error'));

  return (
    <View style={styles.row}>
      <SharingButton
        icon={isFilled ? { name: 'message-circle' } : { name: 'mci:whatsapp', color: Colors.green }}
        label="WhatsApp"
        accessibilityLabel={accessibilityLabels[0]}
        fill={isFilled && { background: WHATSAPP_GREEN, ink: '#FFFFFF' }}
        onPress={shareViaWhatsApp}
      />
      <SharingButton
        icon={{ name: 'message-square' }}
        label="SMS"
        accessibilityLabel={accessibilityLabels[1]}
        fill={isFilled && { background: Colors.gold, ink: Colors.textInverse }}
        onPress={shareViaSMS}
      />
    </View>
  );
}

interface ButtonProps {
  icon: IconProps;
  label: string;
  accessibilityLabel: string;
  fill: false | { background: string; ink: string };
  onPress: () => Promise<unknown>;
}

function SharingButton({ icon, label, accessibilityLabel, fill, onPress }: ButtonProps) {
  return (
    <Touch
      label={accessibilityLabel}
      onPress={onPress}
      style={[
        styles.button,
        fill && { borderColor: fill.background, backgroundColor: fill.background },
      ]}
    >
      <Icon size={18} {...(fill && { color: fill.ink })} {...icon} />
      <Text style={[styles.label, fill && { color: fill.ink }]}>{label}</Text>
    </Touch>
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
  label: { color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 14 },
}));
