import type { PermissionResponse } from 'expo-camera';

const decoder: string = require('zxing-wasm/reader/zxing_reader.wasm');

/** A library reads barcodes where the browser cannot. Its decoder comes with the app, not from a public address. */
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
    () => undefined,
  );
  return () => listening.abort();
}
