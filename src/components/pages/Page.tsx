import { useNavigation } from '@react-navigation/native';
import { createContext, use, type ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Translate } from '../../i18n/createTranslate';
import { useLanguage } from '../../i18n/LanguageProvider';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing } from '../../theme/tokens';
import { ScreenHeader } from './ScreenHeader';
import { useLeavePage } from './useLeavePage';

type Title = string | ((t: Translate) => string);

export interface Titles {
  title?: Title;
  subtitle?: Title;
}

/** Titles from the page's row in `routes.ts`, known before the page's code has loaded. */
export const RouteTitles = createContext<Titles>({});

export interface PageProps {
  /**
   * Replaces the title in the row of `routes.ts`, by a record's name for example. With `null`, or with no title
   * in either place, there is no header: the page must draw a way back itself.
   */
  title?: string | null;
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
  title,
  subtitle,
  embedded = false,
  footer,
  edges = footer ? ['top', 'bottom'] : ['top'],
  style,
  children,
  ...header
}: PageProps) {
  const { top, bottom } = useSafeAreaInsets();
  const route = use(RouteTitles);
  const shownTitle = title === undefined ? route.title : title;
  if (embedded) return <View style={[styles.page, style]}>{children}</View>;
  return (
    <View
      style={[
        styles.page,
        { paddingTop: top, paddingBottom: edges.includes('bottom') ? bottom : 0 },
        style,
      ]}
    >
      {shownTitle != null && (
        <PageHeader {...header} title={shownTitle} subtitle={subtitle ?? route.subtitle} />
      )}
      {children}
      {footer ? <View style={styles.footer}>{footer}</View> : null}
    </View>
  );
}

type HeaderProps = Pick<PageProps, 'right' | 'onBack' | 'backLabel'> & Titles & { title: Title };

function PageHeader({ title, subtitle, onBack, ...header }: HeaderProps) {
  const { t } = useLanguage();
  const leave = useLeavePage();
  const navigation = useNavigation();
  const state = navigation.getState();
  // Tabs, the first page for signing in and a suspended member's page have nothing to go back to.
  const isPushed =
    state?.type === 'stack' && (navigation.canGoBack() || state.routeNames.includes('MainTabs'));
  return (
    <ScreenHeader
      {...header}
      title={typeof title === 'function' ? title(t) : title}
      subtitle={typeof subtitle === 'function' ? subtitle(t) : subtitle}
      onBack={onBack ?? (isPushed ? leave : undefined)}
    />
  );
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
