import { DefaultTheme, NavigationContainer } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { View } from 'react-native';

import { getToken } from '../../api/client/session';
import { findPageBy, pageInFront, tellPageChange } from '../../platform/device/pageInFront';
import { restoreFocusOn } from '../../platform/input/restoreFocus';
import { Splash } from '../../platform/views/Splash';
import { useAuth } from '../../session/AuthProvider';
import { useTheme } from '../../theme/ThemeProvider';
import { AuthStack } from './AuthStack';
import { ScreenSource } from './lazyScreen';
import { linking, loadFirstPage } from './linking';
import { MainStack } from './MainStack';
import { navigationRef } from './navigationRef';
import { screenOf } from './screenOf';
import { statusPages } from './statusPages';
import { usePushTaps } from './usePushTaps';

findPageBy(() => (navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : undefined));

const onPageChange = () => {
  restoreFocusOn(pageInFront());
  tellPageChange();
};

function Gate() {
  const { user } = useAuth();
  if (!user) return <AuthStack />;
  const StatusPage = statusPages[user.status];
  return StatusPage ? <StatusPage /> : <MainStack />;
}

let isStarted = false;

/** Android can close the app's window and keep its code running. The next window follows its own link. */
export const startAnew = () => {
  isStarted = false;
};

/**
 * A new theme remounts the navigator, which then starts on Home: it would otherwise follow the link that had
 * started the app, and a browser would reopen the settings, whose address it still shows.
 */
function takeStart() {
  const state = isStarted ? { routes: [{ name: 'MainTabs' }] } : undefined;
  isStarted = true;
  return state;
}

export function RootNavigator() {
  const [start] = useState(takeStart);
  const { user, loading } = useAuth();
  const { colors, isDark } = useTheme();
  usePushTaps(user);
  useEffect(() => {
    const load = async () => {
      if (await getToken()) await loadFirstPage();
    };
    // The page loads its code again, and reports a failure itself.
    load().catch(() => undefined);
  }, []);
  if (loading) return <Splash />;

  const theme = {
    ...DefaultTheme,
    dark: isDark,
    colors: {
      ...DefaultTheme.colors,
      background: colors.bg,
      card: colors.bgCard,
      text: colors.text,
      border: colors.borderFaint,
      primary: colors.gold,
    },
  };
  return (
    <View role="main" style={{ flex: 1 }}>
      <NavigationContainer
        ref={navigationRef}
        theme={theme}
        linking={linking}
        initialState={start}
        onStateChange={onPageChange}
        documentTitle={{ formatter: () => 'Tezi Varandel' }}
      >
        <ScreenSource value={screenOf}>
          <Gate />
        </ScreenSource>
      </NavigationContainer>
    </View>
  );
}
