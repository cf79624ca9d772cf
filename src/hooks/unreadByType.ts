import { notifications } from '../api/notifications';
import { sharedRecord } from './useRecord';

/** The tab bar loads these counts every minute, so pages that open do not. */
export const unreadByType = sharedRecord(['notifications', 'by type'], notifications.unreadByType, {
  shows: ['notifications'],
  freshFor: 60_000,
});
