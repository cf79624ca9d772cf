import type { Preferences } from '../api/preferences';

export const DEFAULT_PREFERENCES: Preferences = {
  notif_push_enabled: 1,
  notif_email_enabled: 1,
  notif_sms_enabled: 1,
  notif_quiet_hours_start: null,
  notif_quiet_hours_end: null,
  notif_borrow_requests: 1,
  notif_borrow_updates: 1,
  notif_reminders: 1,
  notif_messages: 1,
  notif_friends: 1,
  notif_admin: 1,
  privacy_profile_visibility: 'friends',
  privacy_show_email: 0,
  privacy_show_phone: 0,
  privacy_show_address: 0,
  privacy_show_location: 0,
  privacy_show_reading_history: 1,
  privacy_allow_friend_requests: 1,
  privacy_allow_messages: 1,
  privacy_show_online: 0,
};
