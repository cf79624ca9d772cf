import { Text, View } from 'react-native';

import { Icon, type IconName } from '../icons/Icon';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';

type Tone = 'gold' | 'green' | 'warning' | 'red' | 'info';

interface Props {
  tone: Tone;
  icon: IconName;
  title: string;
  text?: string | null;
  accessibilityLabel?: string;
}

const inkOf = (tone: Tone) =>
  ({
    gold: Colors.gold,
    green: Colors.green,
    warning: Colors.orange,
    red: Colors.danger,
    info: Colors.info,
  })[tone];

/** Neither guillemet is left alone at the edge of a line. */
const bound = (text: string) => text.replace(/« /g, '«\u00a0').replace(/ »/g, '\u00a0»');

/** A tinted box that tells how things stand with the book. */
export function Notice({ tone, icon, title, text, accessibilityLabel }: Props) {
  const color = inkOf(tone);
  return (
    <View
      accessible
      accessibilityLabel={accessibilityLabel ?? (text ? `${title}. ${text}` : title)}
      style={[styles.box, styles[tone]]}
    >
      <Icon name={icon} size={18} color={color} />
      <View style={styles.texts}>
        <Text style={[styles.title, { color }]}>{title}</Text>
        {text ? <Text style={styles.text}>{bound(text)}</Text> : null}
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  box: {
    flexDirection: 'row',
    gap: 10,
    padding: 12,
    borderWidth: 1,
    borderRadius: Radius.md,
  },
  gold: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldBg },
  green: { borderColor: Colors.greenBorder, backgroundColor: Colors.greenBg },
  warning: { borderColor: Colors.warningBorder, backgroundColor: Colors.warningBg },
  red: { borderColor: Colors.redBorder, backgroundColor: Colors.redBg },
  info: { borderColor: Colors.infoBorder, backgroundColor: Colors.infoBg },
  texts: { flex: 1, gap: Spacing.xs },
  title: { fontFamily: Typography.sansMedium, fontSize: 14, lineHeight: 20 },
  text: { color: Colors.text, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
}));
