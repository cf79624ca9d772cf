import type { BarcodeType, CameraView } from 'expo-camera';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import { loadCamera } from '../device/camera';

interface Props {
  codes: BarcodeType[];
  /** Called several times a second while a code is in view. */
  onCode: (text: string) => void;
  torch?: boolean;
}

/** Show it only once `useCameraAccess` says that the camera is allowed. */
export function CodeScanner({ codes, onCode, torch = false }: Props) {
  const [Camera, setCamera] = useState<typeof CameraView | null>(null);
  useEffect(() => {
    loadCamera().then(
      (camera) => setCamera(() => camera.CameraView),
      () => undefined,
    );
  }, []);

  // In browsers expo-camera keeps calling the first callback it got.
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
