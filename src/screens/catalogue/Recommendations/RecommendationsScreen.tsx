import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, Platform, Text, View } from 'react-native';

import type { Recommendation } from '../../../api/recommendations';
import { StrategyTooltip } from '../../../components/book/StrategyTooltip';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { ListPage } from '../../../components/pages/ListPage';
import { a11yHdr, minHitSlop } from '../../../platform/a11y';
import { useReduceMotion } from '../../../platform/device/useReduceMotion';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { toneColors } from '../../../theme/tones';
import { counted } from '../../../utils/counted';
import {
  getStrategyExplainer,
  resolveStrategyBadge,
  type StrategyFilter,
} from '../../../utils/recommendationStrategies';
import { arranged, type RecommendationSort } from './arrangement';
import { RecommendationCard, RecommendationSkeletonCard } from './RecommendationCard';
import { StrategiesSheet } from './StrategiesSheet';
import { StrategyBar } from './StrategyBar';
import { useRecommendationList } from './useRecommendationList';

export function RecommendationsScreen() {
  const navigation = useNavigation();
  const { list, isRecomputing, recompute } = useRecommendationList();
  const [filter, setFilter] = useState<StrategyFilter>('all');
  const [sort, setSort] = useState<RecommendationSort>('score');
  /** The strategy that a sheet explains. The empty text, or an unknown strategy, explains all of them. */
  const [explained, setExplained] = useState<string | null>(null);
  const close = () => setExplained(null);
  const isAny = list.data.length > 0;

  return (
    <ListPage
      right={<RecomputeButton isBusy={isRecomputing} onPress={recompute} />}
      list={{ ...list, data: arranged(list.data, filter, sort) }}
      arrangement={`${filter} ${sort}`}
      keyOf={(recommendation) => recommendation.book_uuid}
      renderItem={({ item }) => (
        <RecommendationCard
          recommendation={item}
          onPress={() => navigation.navigate('BookDetail', { bookUuid: item.book_uuid })}
          onBadgePress={() => setExplained(item.strategy ?? '')}
        />
      )}
      skeleton={RecommendationSkeletonCard}
      skeletonCount={5}
      header={isAny ? <Summary all={list.data} /> : undefined}
      empty={
        isAny ? (
          <ListNotice
            tone="gold"
            icon="filter"
            title="Aucune recommandation de ce type pour le moment"
            text="Essayez un autre filtre ou affichez toutes vos recommandations."
          >
            <Button
              size="card"
              look="tinted"
              icon="sparkles"
              label="Voir toutes"
              accessibilityLabel="Voir toutes les recommandations"
              onPress={() => setFilter('all')}
            />
          </ListNotice>
        ) : (
          {
            icon: 'sparkles',
            title: 'Aucune recommandation pour le moment',
            subtitle: 'Empruntez quelques livres pour recevoir des suggestions personnalisées',
            action: () => navigation.navigate('Catalogue'),
            actionLabel: 'Parcourir le catalogue',
          }
        )
      }
      failure={
        <ListNotice
          tone="danger"
          icon="alert-triangle"
          title="Une erreur est survenue"
          text={list.error}
        >
          <Button
            size="card"
            look="tinted"
            icon="refresh-cw"
            label="Réessayer"
            accessibilityLabel="Réessayer le chargement des recommandations"
            onPress={list.reset}
          />
        </ListNotice>
      }
      end={null}
    >
      {isAny && (
        <StrategyBar
          filter={filter}
          onFilter={setFilter}
          sort={sort}
          onSort={setSort}
          onExplain={() => setExplained('')}
        />
      )}
      <StrategyTooltip strategy={explained} onClose={close} />
      <StrategiesSheet
        visible={explained !== null && !getStrategyExplainer(explained)}
        onClose={close}
      />
    </ListPage>
  );
}

function Summary({ all }: { all: Recommendation[] }) {
  const count = counted(all.length, 'recommandation');
  const main = all[0]?.strategy;
  const reason = main
    ? ` · surtout basées sur la ${resolveStrategyBadge(main).label.toLowerCase()}`
    : '';
  return (
    <View style={styles.summary}>
      <Icon name="sparkles" size={14} color={Colors.gold} style={styles.sparkles} />
      <Text style={[texts.small, layout.fill]}>{count + reason}</Text>
    </View>
  );
}

interface ListNoticeProps {
  tone: 'danger' | 'gold';
  icon: IconName;
  title: string;
  text: string | null;
  children: ReactNode;
}

function ListNotice({ tone, icon, title, text, children }: ListNoticeProps) {
  const { text: color, background, frame } = toneColors(tone);
  return (
    <View style={styles.notice}>
      <View style={[styles.disc, { backgroundColor: background, borderColor: frame }]}>
        <Icon name={icon} size={36} color={color} />
      </View>
      <Text {...a11yHdr(2)} style={[texts.strong, texts.centred]}>
        {title}
      </Text>
      <Text style={[texts.small, texts.centred]}>{text}</Text>
      {children}
    </View>
  );
}

interface Props {
  isBusy: boolean;
  onPress: () => void;
}

function RecomputeButton({ isBusy, onPress }: Props) {
  const reduceMotion = useReduceMotion();
  const [turn] = useState(() => new Animated.Value(0));

  useEffect(() => {
    if (!isBusy || reduceMotion) return;
    const turning = Animated.loop(
      Animated.timing(turn, {
        toValue: 1,
        duration: 1000,
        easing: Easing.linear,
        useNativeDriver: Platform.OS !== 'web',
      }),
    );
    turning.start();
    return () => {
      turning.stop();
      turn.setValue(0);
    };
  }, [turn, isBusy, reduceMotion]);

  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  return (
    <Touch
      label="Actualiser les recommandations"
      hint="Recalcule vos recommandations à partir de vos lectures récentes"
      aria-busy={isBusy}
      hitSlop={minHitSlop}
      disabled={isBusy}
      onPress={onPress}
      style={[layout.tap, isBusy && { opacity: 0.5 }]}
    >
      <Animated.View style={{ transform: [{ rotate }] }}>
        <Icon name="refresh-cw" size={20} color={Colors.gold} />
      </Animated.View>
    </Touch>
  );
}

const styles = themedStyles(() => ({
  summary: { flexDirection: 'row', gap: 6 },
  sparkles: { marginTop: 2 },
  notice: { alignItems: 'center', gap: Spacing.sm, padding: Spacing.lg },
  disc: {
    width: 96,
    height: 96,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: Spacing.sm,
    borderWidth: 1,
    borderRadius: Radius.full,
  },
}));
