import AsyncStorage from '@react-native-async-storage/async-storage';
import * as Notifications from 'expo-notifications';
import { Platform } from 'react-native';

export type PushContent = { title?: string | null } & Record<string, unknown>;

Notifications.setNotificationHandler({
  handleNotification: async () => ({
    shouldShowBanner: true,
    shouldShowList: true,
    shouldPlaySound: true,
    shouldSetBadge: true,
  }),
});

/** Android makes its own number from the notifications that are left. */
export async function numberIcon(count: number): Promise<void> {
  if (Platform.OS === 'ios') await Notifications.setBadgeCountAsync(count).catch(() => undefined);
}

const KEY = 'tezi_last_push';

let lastTap: string | undefined;

/**
 * The system may report the tap that started the app twice, and Android does so again after it has ended the app
 * in the background.
 */
async function isNew(tap: string): Promise<boolean> {
  if (tap === lastTap) return false;
  const isStart = !lastTap;
  lastTap = tap;
  const isFormer = isStart && (await AsyncStorage.getItem(KEY).catch(() => null)) === tap;
  if (!isFormer) AsyncStorage.setItem(KEY, tap).catch(() => undefined);
  return !isFormer;
}

function launchTap() {
  try {
    return Notifications.getLastNotificationResponse();
  } catch {
    return null;
  }
}

/** A notification tapped while nobody was signed in must not lead the next member to somebody else's page. */
export function forgetPushTap(): void {
  const last = launchTap();
  if (last) void isNew(last.notification.request.identifier);
}

/** Tells of the tap that started the app, and of later ones. */
export function onPushTap(listener: (content: PushContent) => void): () => void {
  const tell = async ({ notification }: Notifications.NotificationResponse) => {
    const { identifier, content, trigger } = notification.request;
    if (!(await isNew(identifier))) return;
    // On iOS, the fields of a push that was not sent through Expo's own service are only in its payload.
    const payload = trigger && 'payload' in trigger ? trigger.payload : undefined;
    listener({ ...payload, ...content.data, title: content.title });
  };
  const launch = launchTap();
  if (launch) void tell(launch);
  const subscription = Notifications.addNotificationResponseReceivedListener(tell);
  return () => subscription.remove();
}
