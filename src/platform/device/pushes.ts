import * as Notifications from 'expo-notifications';

export type PushContent = { title?: string | null } & Record<string, unknown>;

Notifications.setNotificationHandler({
  handleNotification: async () => ({
    shouldShowBanner: true,
    shouldShowList: true,
    shouldPlaySound: true,
    shouldSetBadge: true,
  }),
});

let lastTap: string | undefined;

/** Null for a tap that was handled before: the system may report the one that started the app twice. */
function contentOf({ notification }: Notifications.NotificationResponse): PushContent | null {
  const { identifier, content, trigger } = notification.request;
  if (identifier === lastTap) return null;
  lastTap = identifier;
  // On iOS, the fields of a push that was not sent through Expo's own service are only in its payload.
  const payload = trigger && 'payload' in trigger ? trigger.payload : undefined;
  return { ...payload, ...content.data, title: content.title };
}

let isLaunchTaken = false;

export function takeLaunchTap(): PushContent | null {
  if (isLaunchTaken) return null;
  isLaunchTaken = true;
  try {
    const response = Notifications.getLastNotificationResponse();
    return response && contentOf(response);
  } catch {
    return null;
  }
}

export function onPushTap(listener: (content: PushContent) => void): () => void {
  const subscription = Notifications.addNotificationResponseReceivedListener((response) => {
    const content = contentOf(response);
    if (content) listener(content);
  });
  return () => subscription.remove();
}
