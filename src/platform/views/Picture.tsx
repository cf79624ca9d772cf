import { Image } from 'expo-image';
import { StyleSheet, type ImageSourcePropType } from 'react-native';

export interface PictureProps {
  source: string | ImageSourcePropType;
  fit?: 'cover' | 'contain' | 'fill' | 'none' | 'scale-down';
  /** The part to keep in view when the picture is cropped: "0%" is its top. */
  top?: `${number}%`;
  onLoad?: () => void;
  onError?: () => void;
}

/** Fills its parent, which gives the size and the spoken label. */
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
