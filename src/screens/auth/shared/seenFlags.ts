import AsyncStorage from '@react-native-async-storage/async-storage';

import { within } from '../../../api/client/attempt';

/** The app's first page is not drawn before the flag is read. */
const LONGEST_READ_MS = 3000;
const ignore = () => undefined;

/** A note for the whole phone, not for each member. If it cannot be stored, the welcome shows again. */
const seenFlag = (key: string) => ({
  isSet: async () => (await within(LONGEST_READ_MS, () => AsyncStorage.getItem(key))) === '1',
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
