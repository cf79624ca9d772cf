import { type FontSource } from 'expo-font';

export const fontFaces: Record<string, FontSource> = {
  PlayfairDisplay_400Regular: require('../../../assets/fonts/PlayfairDisplay_400Regular.ttf'),
  PlayfairDisplay_400Regular_Italic: require('../../../assets/fonts/PlayfairDisplay_400Regular_Italic.ttf'),
  PlayfairDisplay_700Bold: require('../../../assets/fonts/PlayfairDisplay_700Bold.ttf'),
  Inter_400Regular: require('../../../assets/fonts/Inter_400Regular.ttf'),
  Inter_400Regular_Italic: require('../../../assets/fonts/Inter_400Regular_Italic.ttf'),
  Inter_500Medium: require('../../../assets/fonts/Inter_500Medium.ttf'),
  Inter_700Bold: require('../../../assets/fonts/Inter_700Bold.ttf'),
};
