import type { ComponentType } from 'react';

import type { AccountStatus } from '../../api/auth';
import { lazyScreen } from './lazyScreen';

/** Accounts with these statuses see only this page; any other status is let in. */
export const statusPages: Partial<Record<AccountStatus, ComponentType>> = {
  pending_admin: lazyScreen(() =>
    import('../../screens/auth/PendingApproval/PendingApprovalScreen').then(
      (m) => m.PendingApprovalScreen,
    ),
  ),
  suspended: lazyScreen(() =>
    import('../../screens/auth/SuspendedScreen').then((m) => m.SuspendedScreen),
  ),
  disabled: lazyScreen(() =>
    import('../../screens/auth/DisabledScreen').then((m) => m.DisabledScreen),
  ),
  rejected: lazyScreen(() =>
    import('../../screens/auth/RejectedScreen').then((m) => m.RejectedScreen),
  ),
};
