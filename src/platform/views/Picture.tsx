import { Image } from 'expo-image';
import { StyleSheet, type ImageSourcePropType } from 'react-native';

export interface PictureProps {
  /** An address, or a picture of the app itself. */
  source: string | ImageSourcePropType;
  fit?: 'cover' | 'contain' | 'fill' | 'none' | 'scale-down';
  /** Which height of the picture lies at the same height of the frame: "0%" keeps its top in view. */
  top?: `${number}%`;
  onLoad?: () => void;
  onError?: () => void;
}

/**
 * A picture that fills the frame it stands in: the frame gives the size and the spoken label. It is
 * kept on the phone, and read no larger than it is drawn.
 */
export function Picture({ source, fit = 'cover', top = '50%', onLoad, onError }: PictureProps) {
  return (
    <Image
      source={source}
      contentFit={fit}
      contentPosition={{ left: '50%', top }}
      accessible={false}
      onLoad={onLoad}
      onError={onError}
      style={StyleSheet.absoluteFill}
    />
  );
}
