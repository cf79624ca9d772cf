import * as Notifications from 'expo-notifications';
import { Platform } from 'react-native';

let signOff: Promise<unknown> = Promise.resolve();

/**
 * The phone shows no more notifications of the member who signs out. Offline this takes up to ten seconds, so only the
 * next `registerPushToken` waits for it.
 */
export function stopPushes(): void {
  const forget = [
    Notifications.unregisterForNotificationsAsync,
    Notifications.dismissAllNotificationsAsync,
    () => Notifications.setBadgeCountAsync(0),
  ];
  signOff = Promise.all(forget.map((each) => each().catch(() => undefined)));
}

export async function registerPushToken(): Promise<string | null> {
  await signOff;
  try {
    const known = await Notifications.getPermissionsAsync();
    const { granted } = known.granted ? known : await Notifications.requestPermissionsAsync();
    if (!granted) return null;
    if (Platform.OS === 'android') {
      await Notifications.setNotificationChannelAsync('default', {
        name: 'Tezi Varandel',
        importance: Notifications.AndroidImportance.MAX,
        sound: 'default',
      });
    }
    const { data } = await Notifications.getDevicePushTokenAsync();
    return typeof data === 'string' ? data : null;
  } catch {
    return null;
  }
}
