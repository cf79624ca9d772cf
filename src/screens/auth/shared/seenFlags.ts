import AsyncStorage from '@react-native-async-storage/async-storage';

const ignore = () => undefined;

/** Remembers for the phone, not for a member, that something was shown. Failing to do so shows it again. */
const seenFlag = (key: string) => ({
  isSet: () =>
    AsyncStorage.getItem(key).then(
      (value) => value === '1',
      () => false,
    ),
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
