import type { ReactNode } from 'react';
import { ScrollView, Text, View } from 'react-native';

import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { Icon } from '../../../components/icons/Icon';
import { EmptyState } from '../../../components/pages/EmptyState';
import type { Translate } from '../../../i18n/createTranslate';
import { RefreshControl } from '../../../platform/RefreshControl';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { a11yHdr } from '../../../utils/a11y';

interface Props {
  /** What was searched for, trimmed. */
  text: string;
  /** Why nobody knows whether there is something. */
  failure: string | null;
  isFiltered: boolean;
  /** While something is still looked for. */
  isBusy: boolean;
  onClearFilters: () => void;
  isRefreshing: boolean;
  onRefresh: () => void;
  /** Where else to look. */
  children: ReactNode;
  t: Translate;
}

export function NothingFound({
  text,
  failure,
  isFiltered,
  isBusy,
  onClearFilters,
  isRefreshing,
  onRefresh,
  children,
  t,
}: Props) {
  const explanation = () => {
    if (failure) {
      return (
        <EmptyState
          icon="wifi-off"
          title={t('catalogue.load_error')}
          subtitle={failure}
          action={onRefresh}
          actionLabel="Réessayer"
        />
      );
    }
    if (text === '') {
      return (
        <EmptyState
          icon="book-open"
          title={t('catalogue.empty_title')}
          subtitle={t('catalogue.empty_sub')}
          action={isFiltered ? onClearFilters : undefined}
          actionLabel={t('catalogue.explore_all')}
        />
      );
    }
    return (
      <View style={styles.search}>
        <Icon name="search" size={48} color={Colors.textFaint} />
        <Text {...a11yHdr(2)} style={styles.title}>
          {t('catalogue.no_result_title')} « {text} »
        </Text>
        <Text style={styles.subtitle}>{t('catalogue.no_result_sub')}</Text>
        {children}
        <OutlineButton
          label={t('catalogue.clear_filters')}
          onPress={onClearFilters}
          disabled={isBusy}
        />
      </View>
    );
  };
  return (
    <ScrollView
      contentContainerStyle={styles.page}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      refreshControl={
        <RefreshControl
          refreshing={isRefreshing}
          onRefresh={onRefresh}
          tintColor={Colors.gold}
          colors={[Colors.gold]}
        />
      }
    >
      {explanation()}
    </ScrollView>
  );
}

const styles = themedStyles(() => ({
  page: { flexGrow: 1, padding: Spacing.md, paddingBottom: 100 },
  search: { alignItems: 'center', gap: Spacing.md, paddingTop: Spacing.md },
  title: {
    color: Colors.text,
    fontFamily: Typography.sansBold,
    fontSize: 16,
    textAlign: 'center',
  },
  subtitle: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    textAlign: 'center',
  },
}));
