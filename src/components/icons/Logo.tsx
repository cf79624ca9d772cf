import { Image, type ImageStyle, type StyleProp } from 'react-native';

export const Logo = ({ style }: { style: StyleProp<ImageStyle> }) => (
  <Image
    source={require('../../../assets/logo.png')}
    style={style}
    accessibilityRole="image"
    accessibilityLabel="Logo Tezi Varandel"
  />
);
