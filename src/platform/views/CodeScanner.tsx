import type { BarcodeType, CameraView } from 'expo-camera';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import { loadCamera } from '../device/camera';

interface Props {
  codes: BarcodeType[];
  /** Told of a code several times a second for as long as it is in view. */
  onCode: (text: string) => void;
  torch?: boolean;
}

/**
 * The back camera's picture, filling the frame it stands in. Show it once `useCameraAccess` says
 * that the camera is allowed.
 */
export function CodeScanner({ codes, onCode, torch = false }: Props) {
  const [Camera, setCamera] = useState<typeof CameraView | null>(null);
  useEffect(() => {
    loadCamera().then(
      (camera) => setCamera(() => camera.CameraView),
      () => undefined,
    );
  }, []);

  // A browser's camera goes on calling the first function that it was given.
  const latest = useRef(onCode);
  useEffect(() => {
    latest.current = onCode;
  });

  if (!Camera) return null;
  return (
    <Camera
      barcodeScannerSettings={{ barcodeTypes: codes }}
      onBarcodeScanned={({ data }) => latest.current(data)}
      enableTorch={torch}
      style={StyleSheet.absoluteFill}
    />
  );
}
