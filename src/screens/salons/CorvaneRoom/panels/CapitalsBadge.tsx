import { Text, View } from 'react-native';

import { Icon } from '../../../../components/icons/Icon';
import type { IconName } from '../../../../theme/iconName';
import { layout, texts } from '../../../../theme/texts';
import { themedStyles } from '../../../../theme/themedStyles';
import { toneColors, type Tone } from '../../../../theme/tones';

interface Props {
  label: string;
  icon?: IconName;
  tone?: Tone;
}

/** The capitals come from the style: some screen readers spell out a text written in capitals. */
export function CapitalsBadge({ label, icon, tone = 'gold' }: Props) {
  const { text, background } = toneColors(tone);
  return (
    <View style={[styles.badge, { backgroundColor: background }]}>
      {icon && <Icon name={icon} size={12} color={text} />}
      <Text numberOfLines={1} style={[texts.label, texts.bold, layout.shrink, { color: text }]}>
        {label}
      </Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 4,
    maxWidth: '100%',
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 6,
  },
}));
