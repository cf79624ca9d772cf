import { Pressable, Text, View } from 'react-native';

import { a11yToggle, MIN_TAP_SIZE } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';

export interface Choice {
  /** The uuid of what it stands for. */
  key: string;
  title: string;
  detail?: string;
  accessibilityLabel?: string;
}

interface Props {
  accessibilityLabel: string;
  choices: Choice[];
  chosen: string | null;
  onChoose: (key: string) => void;
  /** How many lines a title may take. */
  titleLines?: number;
}

/** One of several copies or holders. */
export function ChoiceList({
  accessibilityLabel,
  choices,
  chosen,
  onChoose,
  titleLines,
}: Props) {
  return (
    <View
      accessibilityRole="radiogroup"
      accessibilityLabel={accessibilityLabel}
      style={styles.list}
    >
      {choices.map(({ key, title, detail, accessibilityLabel: label = title }) => {
        const isChosen = key === chosen;
        return (
          <Pressable
            key={key}
            {...a11yToggle(label, isChosen)}
            accessibilityRole="radio"
            onPress={() => onChoose(key)}
            style={({ pressed }) => [
              styles.row,
              isChosen && styles.chosen,
              pressed && styles.pressed,
            ]}
          >
            <Icon
              name={isChosen ? 'check-circle' : 'circle'}
              size={20}
              color={isChosen ? Colors.gold : Colors.textMuted}
            />
            <View style={styles.texts}>
              <Text numberOfLines={titleLines} style={styles.title}>
                {title}
              </Text>
              {detail ? <Text style={styles.detail}>{detail}</Text> : null}
            </View>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = themedStyles(() => ({
  list: { gap: Spacing.sm },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: MIN_TAP_SIZE + Spacing.sm,
    paddingHorizontal: 12,
    paddingVertical: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  chosen: { borderColor: Colors.gold, backgroundColor: Colors.goldBg },
  pressed: { opacity: 0.7 },
  texts: { flex: 1, gap: 2 },
  title: { color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 14, lineHeight: 20 },
  detail: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 18 },
}));
