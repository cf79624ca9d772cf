import { useEffect, useEffectEvent, useRef, useState, type ReactNode } from 'react';
import { ScrollView, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import type { ChoiceRole } from '../../platform/a11y';
import { layout, texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Spacing } from '../../theme/tokens';
import { Chip, type ChipProps } from './Chip';
import { FieldLabel } from './FieldLabel';
import { peekingGap } from './peekingGap';

type Key = string | number;

interface ChipOption<K extends Key> extends Pick<
  ChipProps,
  'icon' | 'color' | 'count' | 'accessibilityLabel'
> {
  key: K;
  label: string;
}

interface Props<K extends Key> {
  title: string;
  /** Screen readers still read it. */
  isTitleHidden?: boolean;
  required?: boolean;
  empty?: string | false;
  /** A plain key is its own label. */
  options?: readonly (K | ChipOption<K>)[];
  chosen?: K | readonly K[] | null;
  onPress?: (key: K) => void;
  /** One line that scrolls sideways. */
  isRow?: boolean;
  look?: ChipProps['look'];
  role?: ChoiceRole;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  rowStyle?: ViewStyle;
  children?: ReactNode;
}

const GROUP_ROLES = {
  button: 'group',
  checkbox: 'group',
  radio: 'radiogroup',
  tab: 'tablist',
} as const;

export function ChipGroup<K extends Key>({
  title,
  isTitleHidden = false,
  required,
  empty,
  options = [],
  chosen,
  onPress,
  isRow = false,
  look,
  role = 'button',
  disabled,
  style,
  rowStyle,
  children,
}: Props<K>) {
  const isChosen = (key: K) =>
    Array.isArray(chosen) ? (chosen as readonly K[]).includes(key) : key === chosen;
  const chips: ChipProps[] = options.map((option) => {
    const { key, ...chip }: ChipOption<K> =
      typeof option === 'object' ? option : { key: option, label: String(option) };
    return { look, role, disabled, ...chip, active: isChosen(key), onPress: () => onPress?.(key) };
  });
  return (
    <View role={GROUP_ROLES[role]} accessibilityLabel={title} style={[layout.stack, style]}>
      {!isTitleHidden && <FieldLabel required={required}>{title}</FieldLabel>}
      {empty ? (
        <Text style={texts.small}>{empty}</Text>
      ) : isRow ? (
        <ChipRow chips={chips} style={rowStyle} />
      ) : (
        <View style={layout.wrap}>
          {/* Keyed by position: two members may share a name, and labels with a count change. */}
          {chips.map((chip, index) => (
            <Chip key={index} {...chip} />
          ))}
          {children}
        </View>
      )}
    </View>
  );
}

/** A chosen chip is bold, and up to 12 points wider: the row must not shift for that. */
const BOLD_EXTRA_WIDTH = 12;

function ChipRow({ chips, style }: { chips: ChipProps[]; style?: ViewStyle }) {
  const row = useRef<ScrollView>(null);
  const [room, setRoom] = useState(0);
  const [measured, setMeasured] = useState<Record<number, number>>({});
  const widths = chips.map((_, index) => measured[index] ?? 0);
  const isMeasured = room > 0 && !widths.includes(0);
  const gap = isMeasured ? peekingGap(widths, room) : Spacing.sm;

  const measure = (index: number, width: number) =>
    setMeasured((all) =>
      Math.abs(width - (all[index] ?? 0)) < BOLD_EXTRA_WIDTH ? all : { ...all, [index]: width },
    );

  const showChosen = useEffectEvent(() => {
    const chosen = chips.findIndex(({ active }) => active);
    const start = widths.slice(0, chosen).reduce((sum, width) => sum + width + gap, 0);
    if (chosen < 0 || start + widths[chosen]! <= room) return;
    row.current?.scrollTo({ x: start - Spacing.xl, animated: false });
  });
  useEffect(() => {
    if (isMeasured) showChosen();
  }, [isMeasured]);

  return (
    <ScrollView
      ref={row}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.width)}
      style={styles.row}
      contentContainerStyle={[style, { gap }]}
    >
      {chips.map((chip, index) => (
        <Chip
          key={index}
          {...chip}
          onLayout={({ nativeEvent }) => measure(index, nativeEvent.layout.width)}
        />
      ))}
    </ScrollView>
  );
}

const styles = themedStyles(() => ({
  row: { flexGrow: 0, flexShrink: 0 },
}));
