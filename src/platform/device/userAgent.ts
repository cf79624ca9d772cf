import { Platform } from 'react-native';

function phone(): string {
  if (Platform.OS === 'ios') return `iPhone; iOS ${Platform.Version}`;
  if (Platform.OS !== 'android') return Platform.OS;
  const { Release, Model } = Platform.constants;
  return `Android ${Release}; ${Model}`;
}

/** By it members recognise their phones in "Mes sessions". Android sends no header with other letters. */
export const userAgent: Record<string, string> = {
  'User-Agent': `TeziVarandel/1.0 (${phone().replace(/[^ -~]/g, '')})`,
};
