import { FontDisplay, type FontSource } from 'expo-font';

// On a slow network a text shows at once in the browser's own font, then in ours.
const face = (uri: number): FontSource => ({ uri, display: FontDisplay.SWAP });

export const fontFaces: Record<string, FontSource> = {
  PlayfairDisplay_400Regular: face(require('../../assets/fonts/PlayfairDisplay_400Regular.woff2')),
  PlayfairDisplay_700Bold: face(require('../../assets/fonts/PlayfairDisplay_700Bold.woff2')),
  Inter_400Regular: face(require('../../assets/fonts/Inter_400Regular.woff2')),
  Inter_500Medium: face(require('../../assets/fonts/Inter_500Medium.woff2')),
  Inter_700Bold: face(require('../../assets/fonts/Inter_700Bold.woff2')),
};
