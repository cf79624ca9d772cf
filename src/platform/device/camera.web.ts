import type { PermissionResponse } from 'expo-camera';

const decoder: string = require('zxing-wasm/reader/zxing_reader.wasm');

/**
 * Browsers without a barcode reader of their own get one, which would fetch its larger half from a
 * public address: the app brings that file along.
 */
export async function loadCamera() {
  if (!('BarcodeDetector' in globalThis)) {
    const { prepareZXingModule } = await import('barcode-detector');
    prepareZXingModule({ overrides: { locateFile: () => decoder } });
  }
  return import('expo-camera');
}

export const isRefusedForGood = ({ status }: PermissionResponse) => status === 'denied';

export const hasSecureAddress = () => isSecureContext;

export const openCameraSettings: (() => void) | null = null;

export function onCameraAllowed(tell: () => void): () => void {
  const listening = new AbortController();
  const { signal } = listening;
  navigator.permissions?.query({ name: 'camera' as PermissionName }).then(
    (permission) => permission.addEventListener('change', tell, { signal }),
    // Some browsers do not tell about the camera.
    () => undefined,
  );
  return () => listening.abort();
}
