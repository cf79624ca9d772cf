import { Platform } from 'react-native';

function phone(): string {
  if (Platform.OS === 'ios') return `iPhone; iOS ${Platform.Version}`;
  if (Platform.OS !== 'android') return Platform.OS;
  const { Release, Model } = Platform.constants;
  return `Android ${Release}; ${Model}`;
}

export const phoneHeaders: Record<string, string> = {
  // Phones would keep private answers in a file of their own, and do not know the option `cache` of `fetch`.
  'Cache-Control': 'no-store',
  // By it members recognise their phones in "Mes sessions". Android sends no header with other letters.
  'User-Agent': `TeziVarandel/1.0 (${phone().replace(/[^ -~]/g, '')})`,
};
