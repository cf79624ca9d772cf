import { Component, type ErrorInfo, type ReactNode } from 'react';
import { Platform, Pressable, Text } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { queryClient } from '../../api/client/queryClient';
import { a11yBtn, a11yHdr } from '../../platform/a11y';
import type { Palette } from '../../theme/palettes';
import { themedStyles } from '../../theme/themedStyles';
import { useTheme } from '../../theme/ThemeProvider';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { Icon } from '../icons/Icon';

interface Props {
  children: ReactNode;
  colors?: Palette;
  /** Wraps or replaces the error page, which otherwise fills the screen. */
  instead?: (errorPage: ReactNode, retry: () => void) => ReactNode;
}

interface State {
  failure: Error | null;
  showsDetails: boolean;
}

const NO_FAILURE: State = { failure: null, showsDetails: false };

export class ErrorBoundary extends Component<Props, State> {
  override state = NO_FAILURE;

  static getDerivedStateFromError(error: unknown): State {
    const failure = error instanceof Error ? error : new Error(String(error));
    return { failure, showsDetails: false };
  }

  override componentDidCatch(error: Error, { componentStack }: ErrorInfo) {
    console.error('[ErrorBoundary]', error, componentStack);
  }

  retry = () => {
    // An answer of the service may be the cause: forget what the failed part has loaded, so that it
    // loads again.
    queryClient.removeQueries({ type: 'inactive' });
    this.setState(NO_FAILURE);
  };

  override render() {
    const { failure, showsDetails } = this.state;
    const { children, colors = Colors, instead = (errorPage) => errorPage } = this.props;
    if (!failure) return children;

    const toggle = showsDetails
      ? 'Masquer les détails techniques'
      : 'Afficher les détails techniques';
    const errorPage = (
      <SafeAreaView style={[styles.page, { backgroundColor: colors.bg }]}>
        <Icon name="alert-triangle" size={64} color={colors.warning} />
        <Text style={[styles.title, { color: colors.text }]} {...a11yHdr()}>
          Une erreur est survenue
        </Text>
        <Text style={[styles.text, { color: colors.textMuted }]}>
          {"Une erreur inattendue s'est produite. Veuillez réessayer."}
        </Text>
        <Pressable
          onPress={() => this.setState({ showsDetails: !showsDetails })}
          style={styles.link}
          {...a11yBtn(toggle)}
        >
          <Text style={[styles.linkText, { color: colors.gold }]}>{toggle}</Text>
        </Pressable>
        {showsDetails && (
          <Text selectable style={[styles.details, { color: colors.danger }]}>
            {failure.message}
          </Text>
        )}
        <Pressable
          onPress={this.retry}
          style={[styles.button, { backgroundColor: colors.gold }]}
          {...a11yBtn('Réessayer')}
        >
          <Text style={[styles.buttonText, { color: colors.textInverse }]}>Réessayer</Text>
        </Pressable>
      </SafeAreaView>
    );
    return instead(errorPage, this.retry);
  }
}

export function ThemedErrorBoundary({ children }: { children: ReactNode }) {
  const { colors } = useTheme();
  return <ErrorBoundary colors={colors}>{children}</ErrorBoundary>;
}

const styles = themedStyles(() => ({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.md,
    padding: Spacing.lg,
  },
  title: { fontFamily: Typography.serif, fontSize: 22, textAlign: 'center' },
  text: { fontFamily: Typography.sans, fontSize: 15, lineHeight: 22, textAlign: 'center' },
  link: { minHeight: 44, justifyContent: 'center' },
  linkText: { fontFamily: Typography.sansMedium, fontSize: 14 },
  details: {
    fontFamily: Platform.select({ ios: 'Menlo', default: 'monospace' }),
    fontSize: 12,
  },
  button: {
    minHeight: 48,
    justifyContent: 'center',
    paddingHorizontal: Spacing.xl,
    borderRadius: Radius.md,
  },
  buttonText: { fontFamily: Typography.sansBold, fontSize: 15 },
}));
