import { QueryClientProvider } from '@tanstack/react-query';
import { useFonts } from 'expo-font';
import * as SplashScreen from 'expo-splash-screen';
import { Fragment, useEffect, useState, type ReactNode } from 'react';
import { View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { cleanupExpired } from '../api/client/cache';
import { queryClient } from '../api/client/queryClient';
import { TeziAlertProvider } from '../components/feedback/TeziAlertProvider';
import { ToastProvider } from '../components/feedback/ToastProvider';
import { ThemedErrorBoundary } from '../components/pages/ErrorBoundary';
import { LanguageProvider } from '../i18n/LanguageProvider';
import { fontFaces } from '../platform/device/fonts';
import { forgetPdfs } from '../platform/device/openPdf';
import { noteTouch } from '../platform/device/systemWindow';
import { pressWithKeys } from '../platform/input/controlKeys';
import { ignoreSecondTaps } from '../platform/input/secondTap';
import { drawListsWhileScrolling } from '../platform/views/listPace';
import { AuthProvider } from '../session/AuthProvider';
import { FeatureFlagsProvider } from '../session/FeatureFlagsProvider';
import { layout } from '../theme/texts';
import { ThemeProvider, useTheme } from '../theme/ThemeProvider';
import { askForFirstPage } from './navigation/linking';
import { startAnew } from './navigation/RootNavigator';
import { ThemedApp } from './ThemedApp';

const LONGEST_FONT_WAIT_MS = 3000;

SplashScreen.preventAutoHideAsync().catch(() => undefined);
pressWithKeys();
drawListsWhileScrolling();
const touches = ignoreSecondTaps();

const hideSplash = () => void SplashScreen.hideAsync().catch(() => undefined);

function useFontsOrTimeout(): boolean {
  const [loaded, error] = useFonts(fontFaces);
  const [isOver, setOver] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setOver(true), LONGEST_FONT_WAIT_MS);
    return () => clearTimeout(timer);
  }, []);
  return loaded || error !== null || isOver;
}

/** Remounts the app when the theme changes, so that every style takes the new colours. */
function ThemeReloader({ children }: { children: ReactNode }) {
  const { mode } = useTheme();
  return <Fragment key={mode}>{children}</Fragment>;
}

export function App() {
  const isReady = useFontsOrTimeout();
  useEffect(() => {
    void cleanupExpired();
    forgetPdfs();
    return startAnew;
  }, []);

  return (
    <QueryClientProvider client={queryClient}>
      <SafeAreaProvider>
        <ThemeProvider>
          <ThemedErrorBoundary>
            {/* Above ThemeReloader: remounted without a network, it would sign the member out. */}
            <AuthProvider onSignedIn={askForFirstPage}>
              {/* The session's first request does not wait for the fonts. */}
              {isReady && (
                <View
                  {...touches}
                  onTouchStart={noteTouch}
                  style={layout.fill}
                  onLayout={hideSplash}
                >
                  <ThemeReloader>
                    <LanguageProvider>
                      <ToastProvider>
                        <TeziAlertProvider>
                          <FeatureFlagsProvider>
                            <ThemedApp />
                          </FeatureFlagsProvider>
                        </TeziAlertProvider>
                      </ToastProvider>
                    </LanguageProvider>
                  </ThemeReloader>
                </View>
              )}
            </AuthProvider>
          </ThemedErrorBoundary>
        </ThemeProvider>
      </SafeAreaProvider>
    </QueryClientProvider>
  );
}
