import AsyncStorage from '@react-native-async-storage/async-storage';

const ignore = () => undefined;

/** What a phone shows once, whoever signs in. When the store fails, it is shown again. */
const seenFlag = (key: string) => ({
  isSet: () => AsyncStorage.getItem(key).then((value) => value === '1', () => false),
  set: () => AsyncStorage.setItem(key, '1').catch(ignore),
  clear: () => AsyncStorage.removeItem(key).catch(ignore),
});

export const {
  isSet: hasSeenOnboarding,
  set: rememberOnboarding,
  clear: resetOnboarding,
} = seenFlag('tezi_onboarded');

export const {
  isSet: hasSeenFirstLoginCoach,
  set: rememberFirstLoginCoach,
  clear: resetFirstLoginCoach,
} = seenFlag('tezi_first_login_done');
