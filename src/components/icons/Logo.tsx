import { Image, type ImageStyle, type StyleProp } from 'react-native';

/** The app's emblem, with its name for screen readers. */
export const Logo = ({ style }: { style: StyleProp<ImageStyle> }) => (
  <Image
    source={require('../../../assets/logo.png')}
    style={style}
    accessibilityRole="image"
    accessibilityLabel="Logo Tezi Varandel"
  />
);
