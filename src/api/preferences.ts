import { api } from './client/api';
import { changing } from './client/changing';
import type { Flag } from './client/oneForm';

export type NotificationSwitch =
  | 'notif_push_enabled'
  | 'notif_email_enabled'
  | 'notif_sms_enabled'
  | 'notif_borrow_requests'
  | 'notif_borrow_updates'
  | 'notif_reminders'
  | 'notif_messages'
  | 'notif_friends'
  | 'notif_admin';

export type PrivacySwitch =
  | 'privacy_show_email'
  | 'privacy_show_phone'
  | 'privacy_show_address'
  | 'privacy_show_location'
  | 'privacy_show_reading_history'
  | 'privacy_allow_friend_requests'
  | 'privacy_allow_messages'
  | 'privacy_show_online';

export type Visibility = 'public' | 'friends' | 'private';

export interface Preferences extends Record<NotificationSwitch | PrivacySwitch, Flag> {
  /** "HH:MM", as typed. */
  notif_quiet_hours_start: string | null;
  notif_quiet_hours_end: string | null;
  privacy_profile_visibility: Visibility;
}

const save = (address: string, changes: Partial<Preferences>) =>
  changing('member').patch(address, changes);

export const preferences = {
  /** There may be no record before the member's first choice. */
  get: async () => ({
    data: {} as Preferences,
    ...(await api.get<Preferences>('/api/preferences')),
  }),
  saveNotifications: (changes: Partial<Preferences>) => save('/api/preferences/notif', changes),
  savePrivacy: (changes: Partial<Preferences>) => save('/api/preferences/privacy', changes),
  exportData: () => api.get('/api/preferences/export', { asWritten: ['data'] }),
};
