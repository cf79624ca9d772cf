import { Linking, Pressable, Text } from 'react-native';

import { toneColors } from '../../../components/notices/tones';
import { Icon, type IconName } from '../../../components/icons/Icon';
import { TeziAlert } from '../../../feedback/TeziAlert';
import { a11yBtn, minHitSlop } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius, Spacing, Typography } from '../../../theme/tokens';
import { SUPPORT_WHATSAPP } from '../../../utils/supportContacts';

interface Props {
  icon: IconName;
  tone: 'gold' | 'danger';
  text: string;
  accessibilityLabel: string;
  /** Ends with an arrow. */
  isLink?: boolean;
  /** How else to reach the association, after "Écrivez à l'équipe Tezi Varandel". */
  otherWay: string;
}

/** Opens a chat with the association's support. */
export function SupportBanner({ icon, tone, text, accessibilityLabel, isLink, otherWay }: Props) {
  const { text: color, background, frame } = toneColors(tone);
  const openChat = () =>
    Linking.openURL(SUPPORT_WHATSAPP).catch(() =>
      TeziAlert.show(
        'Contact administrateur',
        `Impossible d'ouvrir WhatsApp. Écrivez à l'équipe Tezi Varandel ${otherWay}.`,
      ),
    );
  return (
    <Pressable
      onPress={openChat}
      hitSlop={minHitSlop}
      style={({ pressed }) => [
        styles.banner,
        { backgroundColor: background, borderColor: frame },
        pressed && styles.pressed,
      ]}
      {...a11yBtn(accessibilityLabel, {
        hint: "Ouvre une conversation WhatsApp avec l'équipe Tezi Varandel",
      })}
    >
      <Icon name={icon} size={20} color={color} />
      <Text style={[styles.text, { color }]}>{text}</Text>
      {isLink && <Icon name="chevron-right" size={18} color={color} />}
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  banner: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: Spacing.md,
    borderWidth: 1,
    borderRadius: Radius.md,
  },
  pressed: { opacity: 0.7 },
  text: { flex: 1, fontFamily: Typography.sansMedium, fontSize: 14, lineHeight: 20 },
}));
