import * as Notifications from 'expo-notifications';
import { Platform } from 'react-native';

/** Called at sign-out, so that the phone shows nothing more of that member. Works offline. */
export async function stopPushes(): Promise<void> {
  const forget = [
    Notifications.unregisterForNotificationsAsync,
    Notifications.dismissAllNotificationsAsync,
    () => Notifications.setBadgeCountAsync(0),
  ];
  await Promise.all(forget.map((each) => each().catch(() => undefined)));
}

export async function registerPushToken(): Promise<string | null> {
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
