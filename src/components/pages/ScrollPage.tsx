import { useImperativeHandle, useRef, type ReactNode, type Ref } from 'react';
import { KeyboardAvoidingView, ScrollView, type StyleProp, type ViewStyle } from 'react-native';

import { RefreshControl } from '../../platform/views/RefreshControl';
import { layout } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Spacing } from '../../theme/tokens';
import { keepFieldInSight } from './fieldInSight';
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

export function ScrollPage({
  records,
  pullTitle,
  above,
  scroller,
  contentContainerStyle,
  children,
  ...page
}: Props) {
  const own = useRef<ScrollView>(null);
  useImperativeHandle(scroller, () => own.current!);
  const isTab = useIsTab();
  const room = useRoomBelow(!!page.footer);
  const tabBarScroll = useTabBarScroll();
  const refresh = () => {
    for (const record of records) void record.refresh();
  };
  return (
    <Page {...page}>
      {above}
      <KeyboardAvoidingView behavior="padding" style={layout.fill}>
        <ScrollView
          ref={own}
          onLayout={() => keepFieldInSight(own.current)}
          refreshControl={
            <RefreshControl
              refreshing={records.some(({ isRefreshing }) => isRefreshing)}
              onRefresh={refresh}
              title={pullTitle}
            />
          }
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[styles.content, { paddingBottom: room }, contentContainerStyle]}
          {...(isTab && tabBarScroll)}
        >
          {children}
        </ScrollView>
      </KeyboardAvoidingView>
    </Page>
  );
}

const styles = themedStyles(() => ({
  content: { flexGrow: 1, gap: Spacing.lg, padding: Spacing.md, paddingTop: Spacing.sm },
}));
