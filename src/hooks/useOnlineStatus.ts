import { useSyncExternalStore } from 'react';

import { isOnline, watchOnline } from '../api/client/queryClient';

/** Whether the service can be reached, as far as the phone knows. */
export const useOnlineStatus = () => useSyncExternalStore(watchOnline, isOnline, isOnline);
