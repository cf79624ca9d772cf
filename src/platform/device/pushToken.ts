import * as Notifications from 'expo-notifications';
import { Platform } from 'react-native';

/**
 * Once a session is over: the phone shows no more notifications of that member, nor those that came
 * before. Works without a connection. The next sign-in gets a new token.
 */
export async function stopPushes(): Promise<void> {
  const forget = [Notifications.unregisterForNotificationsAsync, Notifications.dismissAllNotificationsAsync];
  await Promise.all(forget.map((each) => each().catch(() => undefined)));
}

/** The device's push token, after asking for the permission; null when refused or unavailable. */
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
