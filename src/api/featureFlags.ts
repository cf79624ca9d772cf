import { api } from './client/api';

export interface FeatureFlag {
  flagKey: string;
  /** Only `false` and 0 mean off. */
  isEnabled: unknown;
}

export const isSwitchedOn = ({ isEnabled }: FeatureFlag) => isEnabled !== false && isEnabled !== 0;

export const featureFlags = {
  /** `degraded`: the service could not read its switches and answers without them. */
  list: () =>
    api.get<FeatureFlag[], { degraded: boolean }>('/api/feature-flags', { isPublic: true }),
};
