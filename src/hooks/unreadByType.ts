import { notifications } from '../api/notifications';
import { sharedRecord } from './useRecord';

/** The tab bar counts again every minute, for the pages too. */
export const unreadByType = sharedRecord(['notifications', 'by type'], notifications.unreadByType, {
  shows: ['notifications'],
  freshFor: 60_000,
});
