import { api } from './client/api';

export interface FeatureFlag {
  flagKey: string;
  isEnabled: unknown;
}

/** Exceptions rather than features: they are on only when the service says so. */
export const isOffAtFirst = (key: string) =>
  ['borrows_paused', 'skip_otp_verification'].includes(key);

/** Only `false` turns the other features off. */
export const isSwitchedOn = ({ flagKey, isEnabled }: FeatureFlag) =>
  isOffAtFirst(flagKey) ? !!isEnabled : isEnabled !== false;

export const featureFlags = {
  /** `degraded`: the service could not read its switches and answers without them. */
  list: () =>
    api.get<FeatureFlag[], { degraded: boolean }>('/api/feature-flags', { outlivesSession: true }),
};
