import type { ReactNode } from 'react';
import { Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { MIN_TAP_SIZE, type ChoiceRole } from '../../platform/a11y';
import type { IconName } from '../../theme/iconName';
import { layout, texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, frame, Radius, Spacing } from '../../theme/tokens';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';

interface Props {
  title: string;
  /** The line below. */
  detail?: string | null;
  /** More than one line of plain text: below the title and the detail. */
  children?: ReactNode;
  icon?: IconName;
  iconColor?: string;
  /** A picture or an avatar, in the icon's place. */
  picture?: ReactNode;
  /** What is pressed by itself, such as an avatar that opens a profile: before the row. */
  beside?: ReactNode;
  /** A badge after the title. */
  badge?: ReactNode;
  /** On the right: a figure, a distance. Nothing that is pressed by itself. */
  end?: ReactNode;
  /** Whether it is chosen. Without it the row is a button that leads on, with a chevron. */
  isChosen?: boolean;
  onPress: () => void;
  /** A ring before the texts or after them, a box to tick, or a check on the chosen row alone. */
  mark?: 'ring' | 'endRing' | 'box' | 'check';
  /** Of the chosen row's mark, in place of the accent. */
  markColor?: string;
  /** "plain" in a list that has a frame itself. */
  look?: 'framed' | 'plain';
  /** Its colour when it is chosen. */
  tone?: 'gold' | 'blue' | 'green' | 'warning' | 'red' | 'danger';
  role?: ChoiceRole;
  disabled?: boolean;
  titleLines?: number;
  detailLines?: number;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
  accessibilityHint?: string;
}

/** One of several to choose from, or to go on with. */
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
  const isStep = isChosen === undefined;
  const ring = <Icon name={isChosen ? 'check-circle' : 'circle'} size={20} color={(isChosen && markColor) || ink} />;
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
        role={isStep ? 'button' : role}
        isChosen={isChosen}
        disabled={disabled}
        onPress={onPress}
        style={[styles.row, !!beside && layout.fill, disabled && styles.faded]}
      >
        {mark === 'ring' && !isStep && ring}
        {mark === 'box' && (
          <View style={[styles.box, isChosen && { borderColor: accent, backgroundColor: accent }]}>
            {isChosen && <Icon name="check" size={16} color={Colors.textInverse} />}
          </View>
        )}
        {picture ?? (icon && <Icon name={icon} size={20} color={iconColor ?? ink} />)}
        <View style={styles.texts}>
          <View style={styles.heading}>
            <Text numberOfLines={titleLines} style={[texts.medium, styles.title, isChosen && { color: accent }]}>
              {title}
            </Text>
            {badge}
          </View>
          {detail ? (
            <Text numberOfLines={detailLines} style={texts.small}>
              {detail}
            </Text>
          ) : null}
          {children}
        </View>
        {end}
        {mark === 'endRing' && !isStep && ring}
        {mark === 'check' && isChosen && <Icon name="check" size={18} color={accent} />}
        {isStep && !end && <Icon name="chevron-right" size={16} color={Colors.textFaint} />}
      </Touch>
    </View>
  );
}

const styles = themedStyles(() => ({
  framed: {
    ...frame(),
  },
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
  rest: { flex: 1 },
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
  // Beside a long name there is no room on a small phone.
  heading: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: Spacing.sm },
  title: { flexShrink: 1 },
}));
