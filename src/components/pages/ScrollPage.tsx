import type { ReactNode, Ref } from 'react';
import type { ScrollView, StyleProp, ViewStyle } from 'react-native';

import { RefreshControl } from '../../platform/views/RefreshControl';
import { themedStyles } from '../../theme/themedStyles';
import { Spacing } from '../../theme/tokens';
import { FieldScrollView } from './FieldScrollView';
import { Page, type PageProps } from './Page';
import { useTabBarScroll } from './tabBar';
import { useIsTab, useRoomBelow } from './useIsTab';

export interface Pullable {
  isRefreshing: boolean;
  refresh: () => unknown;
}

interface Props extends PageProps {
  records: Pullable[];
  /** iPhones show it while the page is pulled down. */
  pullTitle?: string;
  /** Does not scroll: tabs, a notice. */
  above?: ReactNode;
  scroller?: Ref<ScrollView>;
  contentContainerStyle?: StyleProp<ViewStyle>;
}

/** A page that is read. Pulling it down loads its `records` again. */
export function ScrollPage({
  records,
  pullTitle,
  above,
  scroller,
  contentContainerStyle,
  children,
  ...page
}: Props) {
  const isTab = useIsTab();
  const room = useRoomBelow(!!page.footer);
  const tabBarScroll = useTabBarScroll();
  const refresh = () => {
    for (const record of records) void record.refresh();
  };
  return (
    <Page {...page}>
      {above}
      <FieldScrollView
        ref={scroller}
        refreshControl={
          <RefreshControl
            refreshing={records.some(({ isRefreshing }) => isRefreshing)}
            onRefresh={refresh}
            title={pullTitle}
          />
        }
        contentContainerStyle={[styles.content, { paddingBottom: room }, contentContainerStyle]}
        {...(isTab && tabBarScroll)}
      >
        {children}
      </FieldScrollView>
    </Page>
  );
}

const styles = themedStyles(() => ({
  content: { flexGrow: 1, gap: Spacing.lg, padding: Spacing.md, paddingTop: Spacing.sm },
}));
