import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { Animated, Pressable } from 'react-native';

import { resetTabBar, tabbarTranslateY } from '../../components/pages/tabBar';
import { useLanguage } from '../../i18n/LanguageProvider';
import { a11yTab } from '../../platform/a11y';
import { useHeightAboveKeyboard } from '../../platform/input/heightAboveKeyboard';
import { themedStyles } from '../../theme/themedStyles';
import { Colors } from '../../theme/tokens';
import { TabIcon } from './TabIcon';
import { tabs } from './tabs';

interface Props extends Pick<BottomTabBarProps, 'state' | 'navigation' | 'insets'> {
  badges: { [route: string]: number };
}

export function FixedTabBar({ state, navigation, insets, badges }: Props) {
  const { t } = useLanguage();
  const areTabsInFront = useIsFocused();
  useEffect(resetTabBar, [areTabsInFront, state.index]);
  // The keyboard leaves little room on a small phone.
  if (useHeightAboveKeyboard() !== null) return null;
  return (
    <Animated.View
      role="tablist"
      style={[
        styles.bar,
        { paddingBottom: insets.bottom, transform: [{ translateY: tabbarTranslateY }] },
      ]}
    >
      {state.routes.map(({ key, name }, index) => {
        const tab = name in tabs ? tabs[name as keyof typeof tabs] : undefined;
        const label = tab ? t(tab.label) : name;
        const isFocused = state.index === index;
        const open = () => {
          const press = navigation.emit({ type: 'tabPress', target: key, canPreventDefault: true });
          if (!isFocused && !press.defaultPrevented) navigation.navigate(name);
        };
        return (
          <Pressable key={key} onPress={open} style={styles.item} {...a11yTab(label, isFocused)}>
            <TabIcon
              icon={tab?.icon ?? 'circle'}
              accent={tab?.accent ?? Colors.gold}
              label={label}
              isFocused={isFocused}
              badge={badges[name] ?? 0}
            />
          </Pressable>
        );
      })}
    </Animated.View>
  );
}

const styles = themedStyles(() => ({
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    flexDirection: 'row',
    backgroundColor: Colors.tabBar,
    borderTopWidth: 1,
    borderTopColor: Colors.borderFaint,
  },
  item: { flex: 1, minHeight: 64, paddingTop: 6, paddingBottom: 4, alignItems: 'center' },
}));
