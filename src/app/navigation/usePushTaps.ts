import { CommonActions } from '@react-navigation/native';
import { useEffect } from 'react';

import type { User } from '../../api/auth';
import { tellNews } from '../../api/client/reloads';
import { notifications } from '../../api/notifications';
import { onPushTap, type PushContent } from '../../platform/device/pushes';
import { afterSystemWindow } from '../../platform/device/systemWindow';
import { navigationRef } from './navigationRef';
import { getNotificationRoute, type NotificationRoute } from './notificationRoute';

const TRY_AGAIN_AFTER_MS = 200;

function open(route: NotificationRoute): void {
  if (!navigationRef.isReady()) {
    setTimeout(() => open(route), TRY_AGAIN_AFTER_MS);
    return;
  }
  try {
    navigationRef.dispatch(CommonActions.navigate(route.name, route.params));
  } catch {
    // The route is unknown: the member stays on the open page.
  }
}

function follow(content: PushContent): void {
  const id = Number(content.notifId);
  if (Number.isInteger(id) && id > 0) notifications.markRead(id).catch(() => undefined);
  tellNews(content.type);
  const route = getNotificationRoute(content);
  if (route) afterSystemWindow(() => open(route));
}

export function usePushTaps(user: User | null): void {
  const isActive = user?.status === 'active';
  useEffect(() => {
    if (!isActive) return;
    return onPushTap(follow);
  }, [isActive]);
}
