/** Environment variables that keep Expo's tools from asking questions and sending usage data. */
export const expoEnv = {
  ...process.env,
  EXPO_NO_TELEMETRY: '1',
  EXPO_OFFLINE: '1',
  // The local service also looks up addresses, so the demo needs no internet.
  NOMINATIM_BASE: process.env.NOMINATIM_BASE ?? '',
};
