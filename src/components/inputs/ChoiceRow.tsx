import type { ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

import { MIN_TAP_SIZE, type ChoiceRole } from '../../platform/a11y';
import type { IconName } from '../../theme/iconName';
import { layout, texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, frame, Radius, Spacing } from '../../theme/tokens';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';
import { ShortText } from '../texts/ShortText';

interface Props {
  title: string;
  detail?: string | null;
  children?: ReactNode;
  icon?: IconName;
  iconColor?: string;
  picture?: ReactNode;
  /** Before the row, with a press of its own: an avatar that opens a profile. */
  beside?: ReactNode;
  badge?: ReactNode;
  /** On the right. Must not hold a button: the row is one. */
  end?: ReactNode;
  /** Leave it out for a row that leads to another page. */
  isChosen?: boolean;
  onPress: () => void;
  mark?: 'ring' | 'endRing' | 'box' | 'check';
  markColor?: string;
  look?: 'framed' | 'plain';
  tone?: 'gold' | 'blue' | 'green' | 'warning' | 'red' | 'danger';
  role?: ChoiceRole;
  disabled?: boolean;
  titleLines?: number;
  detailLines?: number;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
  accessibilityHint?: string;
}

/** One of several answers, each with a line of its own. Short ones are `Chip`s. */
export function ChoiceRow({
  title,
  detail,
  children,
  icon,
  iconColor,
  picture,
  beside,
  badge,
  end,
  isChosen,
  onPress,
  mark = icon || picture || beside ? 'check' : 'ring',
  markColor,
  look = 'framed',
  tone = 'gold',
  role = 'radio',
  disabled = false,
  titleLines,
  detailLines,
  style,
  accessibilityLabel = title,
  accessibilityHint,
}: Props) {
  const accent = Colors[tone];
  const ink = isChosen ? accent : Colors.textMuted;
  const leadsOn = isChosen === undefined;
  const ring = (
    <Icon
      name={isChosen ? 'check-circle' : 'circle'}
      size={20}
      color={(isChosen && markColor) || ink}
    />
  );
  return (
    <View
      style={[
        styles[look],
        isChosen && { borderColor: accent, backgroundColor: Colors[`${tone}Bg`] },
        !!beside && styles.line,
        style,
      ]}
    >
      {beside}
      <Touch
        label={accessibilityLabel}
        hint={accessibilityHint}
        role={leadsOn ? 'button' : role}
        isChosen={isChosen}
        disabled={disabled}
        onPress={onPress}
        style={[styles.row, !!beside && layout.fill, disabled && styles.faded]}
      >
        {mark === 'ring' && !leadsOn && ring}
        {mark === 'box' && (
          <View style={[styles.box, isChosen && { borderColor: accent, backgroundColor: accent }]}>
            {isChosen && <Icon name="check" size={16} color={Colors.textInverse} />}
          </View>
        )}
        {picture ?? (icon && <Icon name={icon} size={20} color={iconColor ?? ink} />)}
        <View style={styles.texts}>
          <View style={styles.heading}>
            <ShortText
              lines={titleLines}
              style={[texts.medium, styles.title, isChosen && { color: accent }]}
            >
              {title}
            </ShortText>
            {badge}
          </View>
          {detail ? (
            <ShortText lines={detailLines} style={texts.small}>
              {detail}
            </ShortText>
          ) : null}
          {children}
        </View>
        {end}
        {mark === 'endRing' && !leadsOn && ring}
        {mark === 'check' && isChosen && <Icon name="check" size={18} color={accent} />}
        {leadsOn && !end && <Icon name="chevron-right" size={16} color={Colors.textFaint} />}
      </Touch>
    </View>
  );
}

const styles = themedStyles(() => ({
  framed: frame(),
  plain: { borderRadius: Radius.md },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: MIN_TAP_SIZE + Spacing.sm,
    paddingHorizontal: 12,
    paddingVertical: Spacing.sm,
  },
  line: { flexDirection: 'row', alignItems: 'center', paddingLeft: 12 },
  faded: { opacity: 0.7 },
  box: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: Colors.textMuted,
    borderRadius: 6,
  },
  texts: { flex: 1, gap: 2 },
  heading: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: Spacing.sm },
  title: { flexShrink: 1 },
}));
