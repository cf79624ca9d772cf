import type { FontSource } from 'expo-font';

const addresses: Record<string, string> = {
  PlayfairDisplay_400Regular: require('../../../assets/fonts/PlayfairDisplay_400Regular.woff2'),
  PlayfairDisplay_700Bold: require('../../../assets/fonts/PlayfairDisplay_700Bold.woff2'),
  Inter_400Regular: require('../../../assets/fonts/Inter_400Regular.woff2'),
  Inter_500Medium: require('../../../assets/fonts/Inter_500Medium.woff2'),
  Inter_700Bold: require('../../../assets/fonts/Inter_700Bold.woff2'),
};

// Browsers load a font when a text first needs it, and show the text in a system font meanwhile.
const style = document.createElement('style');
style.textContent = Object.entries(addresses)
  .map(([name, url]) => `@font-face{font-family:${name};src:url(${url});font-display:swap}`)
  .join('');
document.head.append(style);

export const fontFaces: Record<string, FontSource> = {};
