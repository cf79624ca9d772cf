import { Platform } from 'react-native';

function phone(): string {
  if (Platform.OS === 'ios') return `iPhone; iOS ${Platform.Version}`;
  if (Platform.OS !== 'android') return Platform.OS;
  const { Release, Model } = Platform.constants;
  return `Android ${Release}; ${Model}`;
}

export const phoneHeaders: Record<string, string> = {
  // Without this header phones store private answers in a file. They ignore the option `cache` of `fetch`.
  'Cache-Control': 'no-store',
  // Shows members in "Mes sessions" which phone it is. Android refuses headers with letters outside ASCII.
  'User-Agent': `TeziVarandel/1.0 (${phone().replace(/[^ -~]/g, '')})`,
};
