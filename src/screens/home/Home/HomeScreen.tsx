import { useNavigation } from '@react-navigation/native';
import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ScrollView } from 'react-native';

import { ScrollPage } from '../../../components/pages/ScrollPage';
import { useReduceMotion } from '../../../platform/device/useReduceMotion';
import { useAuth } from '../../../session/AuthProvider';
import { useRecentUser } from '../../../session/useRecentUser';
import { haptic } from '../../../utils/haptic';
import { HomeHeader } from './HomeHeader';
import { HomeSections } from './HomeSections';
import { OrganisationSheet } from './OrganisationSheet';

const DOUBLE_PRESS_MS = 400;

export function HomeScreen() {
  const { user, refreshUser } = useAuth();
  const queries = useQueryClient();
  const reduceMotion = useReduceMotion();
  const navigation = useNavigation();
  const scroller = useRef<ScrollView>(null);
  const lastPress = useRef(0);
  const [isRefreshing, setRefreshing] = useState(false);
  const [isOrganisationOpen, setOrganisationOpen] = useState(false);

  useRecentUser();
  const refresh = async () => {
    setRefreshing(true);
    await Promise.allSettled([
      refreshUser(),
      ...[['home'], ['reading'], ['feed'], ['riddle']].map((queryKey) =>
        queries.refetchQueries({ queryKey, type: 'active' }),
      ),
    ]);
    setRefreshing(false);
  };

  const onTabPress = useEffectEvent(() => {
    scroller.current?.scrollTo({ y: 0, animated: !reduceMotion });
    const now = Date.now();
    const isDouble = now - lastPress.current < DOUBLE_PRESS_MS;
    lastPress.current = isDouble ? 0 : now;
    if (!isDouble) return;
    void haptic('light');
    void refresh();
  });
  useEffect(() => navigation.addListener('tabPress' as never, () => onTabPress()), [navigation]);

  return (
    <ScrollPage
      records={[{ isRefreshing, refresh }]}
      pullTitle="Chargement..."
      scroller={scroller}
      above={<HomeHeader user={user} onOpenAssociation={() => setOrganisationOpen(true)} />}
    >
      <HomeSections isRefreshing={isRefreshing} onRetry={() => void refresh()} />
      <OrganisationSheet visible={isOrganisationOpen} onClose={() => setOrganisationOpen(false)} />
    </ScrollPage>
  );
}
