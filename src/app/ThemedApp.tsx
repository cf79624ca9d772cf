import { StatusBar } from 'expo-status-bar';
import { useEffect } from 'react';
import { View } from 'react-native';
import { SafeAreaProvider, initialWindowMetrics } from 'react-native-safe-area-context';

import { OfflineBanner } from '../components/pages/OfflineBanner';
import { colorPage } from '../platform/views/pageColors';
import { NotificationsProvider } from '../session/NotificationsProvider';
import { PresenceProvider } from '../session/PresenceProvider';
import { SocketProvider } from '../session/SocketProvider';
import { UnsentSends } from '../session/UnsentSends';
import { useTheme } from '../theme/ThemeProvider';
import { RootNavigator } from './navigation/RootNavigator';
import { OtaUpdater } from './OtaUpdater';

export function ThemedApp() {
  const { colors, isDark, isPastel } = useTheme();
  useEffect(() => colorPage(colors), [colors]);
  return (
    <SocketProvider>
      <PresenceProvider>
        <NotificationsProvider>
          <StatusBar style={isDark && !isPastel ? 'light' : 'dark'} />
          <View style={{ flex: 1, backgroundColor: colors.bg }}>
            <OfflineBanner />
            {/* Measures the insets anew: below the offline banner there is no status bar. */}
            <SafeAreaProvider initialMetrics={initialWindowMetrics}>
              <RootNavigator />
            </SafeAreaProvider>
            <OtaUpdater />
            <UnsentSends />
          </View>
        </NotificationsProvider>
      </PresenceProvider>
    </SocketProvider>
  );
}
