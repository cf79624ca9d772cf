/*
 * Permission is settled first, then Android's channel, then the token; a throw at any of these
 * steps lands in the catch and becomes null, so callers need no error handling of their own.
 */
import * as Notifications from 'expo-notifications';
import { Platform } from 'react-native';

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
    // A token that is an object rather than a string counts as none.
    return typeof data === 'string' ? data : null;
  } catch {
    return null;
  }
}
