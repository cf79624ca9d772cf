/*
 * Draws a centred block with an icon in a tinted disc, a title, a text and one button. It holds no
 * state: wording, tone and the effect of the button all come from the caller.
 */
import { Pressable, Text, View } from 'react-native';

import { toneColors } from '../../../components/notices/tones';
import { a11yBtn, a11yHdr } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';

interface Props {
  /**
   * Colours the disc and its icon. The button stays gold in either tone.
   */
  tone: 'danger' | 'gold';
  icon: string;
  title: string;
  text: string;
  /**
   * The label is what the button shows, while spoken is handed to a11yBtn, so that the accessible
   * wording can say more than the short visible one. Both must be given.
   */
  action: { icon: string; label: string; spoken: string; onPress: () => void };
}

/** Stands where the list would be, and offers the way back to it. */
export function Notice({ tone, icon, title, text, action }: Props) {
  // The tone's text colour is renamed because "text" is already the message from the props.
  const { text: color, background, frame } = toneColors(tone);
  // Background and frame depend on the tone, so they are added to the disc here and not in the
  // style sheet, which knows no props.
  return (
    <View style={styles.block}>
      <View style={[styles.disc, { backgroundColor: background, borderColor: frame }]}>
        <Icon name={icon} size={36} color={color} />
      </View>
      <Text {...a11yHdr(2)} style={styles.title}>
        {title}
      </Text>
      <Text style={styles.text}>{text}</Text>
      <Pressable
        {...a11yBtn(action.spoken)}
        onPress={action.onPress}
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      >
        <Icon name={action.icon} size={16} color={Colors.gold} />
        <Text style={styles.label}>{action.label}</Text>
      </Pressable>
    </View>
  );
}

/**
 * The disc sets a border width but no border colour, as that comes with the tone. Its round shape
 * relies on width and height staying equal. The button is at least 44 high, so it stays easy to
 * hit with its small label.
 */
const styles = themedStyles(() => ({
  block: { alignItems: 'center', gap: Spacing.sm, padding: Spacing.lg },
  disc: {
    width: 96,
    height: 96,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: Spacing.sm,
    borderWidth: 1,
    borderRadius: Radius.full,
  },
  title: {
    color: Colors.text,
    fontFamily: Typography.sansBold,
    fontSize: 16,
    textAlign: 'center',
  },
  text: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 19,
    textAlign: 'center',
  },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: 44,
    marginTop: Spacing.sm,
    paddingHorizontal: Spacing.md,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
  },
  pressed: { opacity: 0.7 },
  label: { color: Colors.gold, fontFamily: Typography.sansBold, fontSize: 13 },
}));
