import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing } from '../../theme/tokens';
import { ScreenHeader } from './ScreenHeader';
import { useLeavePage } from './useLeavePage';

export interface PageProps {
  /** Without a title there is no header: the page must draw a way back itself. */
  title?: string;
  subtitle?: string;
  /** Takes the bell's place; `false` keeps the place empty. */
  right?: ReactNode;
  onBack?: () => void;
  /** Spoken in place of "Retour". */
  backLabel?: string;
  /** Inside another page, which has the header and the safe area already. */
  embedded?: boolean;
  footer?: ReactNode;
  edges?: ('top' | 'bottom')[];
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** The frame of all pages. Most take `ListPage`, `ScrollPage` or `FormScreen`, which stand on it. */
export function Page({
  embedded = false,
  footer,
  edges = footer ? ['top', 'bottom'] : ['top'],
  style,
  children,
  ...header
}: PageProps) {
  const { top, bottom } = useSafeAreaInsets();
  if (embedded) return <View style={[styles.page, style]}>{children}</View>;
  return (
    <View
      style={[
        styles.page,
        { paddingTop: top, paddingBottom: edges.includes('bottom') ? bottom : 0 },
        style,
      ]}
    >
      {header.title !== undefined && <PageHeader {...header} title={header.title} />}
      {children}
      {footer ? <View style={styles.footer}>{footer}</View> : null}
    </View>
  );
}

type HeaderProps = Pick<PageProps, 'subtitle' | 'right' | 'onBack' | 'backLabel'> & {
  title: string;
};

function PageHeader({ onBack, ...header }: HeaderProps) {
  const leave = useLeavePage();
  const navigation = useNavigation();
  const state = navigation.getState();
  // Tabs, the first page for signing in and a suspended member's page have nothing to go back to.
  const isPushed =
    state?.type === 'stack' && (navigation.canGoBack() || state.routeNames.includes('MainTabs'));
  return <ScreenHeader {...header} onBack={onBack ?? (isPushed ? leave : undefined)} />;
}

const styles = themedStyles(() => ({
  page: { flex: 1, backgroundColor: Colors.bg },
  footer: {
    gap: Spacing.sm,
    paddingVertical: Spacing.sm,
    paddingHorizontal: Spacing.md,
    borderTopWidth: 1,
    borderColor: Colors.borderFaint,
    backgroundColor: Colors.bg,
  },
}));
