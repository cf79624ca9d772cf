import { Pressable, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { a11yTab } from '../../platform/a11y';
import { OneLineText } from '../../platform/views/OneLineText';
import type { IconName } from '../../theme/iconName';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { Icon } from '../icons/Icon';

export interface Tab<Key extends string = string> {
  key: Key;
  label: string;
  icon?: IconName;
  badge?: number;
  disabled?: boolean;
  accessibilityLabel?: string;
}

interface Props<Key extends string> {
  tabs?: readonly Tab<Key>[];
  activeKey?: Key;
  onTabPress: (key: Key) => void;
  style?: StyleProp<ViewStyle>;
}

export function SegmentedTabs<Key extends string>({
  tabs = [],
  activeKey,
  onTabPress,
  style,
}: Props<Key>) {
  const areWordsAlone = tabs.every((tab) => !tab.icon);
  return (
    <View accessibilityRole="tablist" style={[styles.row, style]}>
      {tabs.map((tab) => (
        <TabButton
          key={tab.key}
          tab={tab}
          active={tab.key === activeKey}
          isLarge={areWordsAlone}
          onPress={() => onTabPress(tab.key)}
        />
      ))}
    </View>
  );
}

interface TabButtonProps {
  tab: Tab;
  active: boolean;
  isLarge: boolean;
  onPress: () => void;
}

function TabButton({ tab, active, isLarge, onPress }: TabButtonProps) {
  const { label, icon, badge, disabled = false, accessibilityLabel = label } = tab;
  const count = typeof badge === 'number' && badge > 0 && (
    <View style={[styles.badge, icon ? styles.badgeOnIcon : styles.badgeInCorner]}>
      <Text maxFontSizeMultiplier={1.1} style={styles.badgeText}>
        {badge > 99 ? '99+' : badge}
      </Text>
    </View>
  );
  return (
    <Pressable
      {...a11yTab(accessibilityLabel, active)}
      {...(disabled && { disabled, 'aria-disabled': true })}
      onPress={onPress}
      style={[styles.tab, !icon && !isLarge && styles.besideIcons, disabled && styles.disabled]}
    >
      {icon ? (
        <View>
          <Icon name={icon} size={18} color={active ? Colors.gold : Colors.textMuted} />
          {count}
        </View>
      ) : (
        count
      )}
      <OneLineText
        maxFontSizeMultiplier={1.4}
        style={[styles.label, isLarge && styles.largeLabel, active && styles.activeLabel]}
      >
        {label}
      </OneLineText>
      <View style={[styles.underline, active && styles.activeUnderline]} />
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', borderBottomWidth: 1, borderBottomColor: Colors.borderFaint },
  tab: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.xs,
    minHeight: 56,
    paddingHorizontal: 2,
  },
  // Brings the label level with those below an icon.
  besideIcons: { paddingTop: 18 + Spacing.xs },
  disabled: { opacity: 0.4 },
  label: {
    maxWidth: '100%',
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 11,
  },
  largeLabel: { fontSize: 14 },
  activeLabel: { color: Colors.gold, fontFamily: Typography.sansBold },
  underline: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 2 },
  activeUnderline: { backgroundColor: Colors.gold },
  badge: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCard,
  },
  badgeOnIcon: { left: 12, top: -6, height: 16, minWidth: 16 },
  badgeInCorner: { right: 4, top: 4, height: 18, minWidth: 18 },
  badgeText: { color: Colors.gold, fontFamily: Typography.sansBold, fontSize: 11, lineHeight: 14 },
}));
