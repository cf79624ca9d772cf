import { useEffect, useState } from 'react';

import { isRefusedForGood, loadCamera, onCameraAllowed } from '../platform/device/camera';

/** "refused": the system no longer asks, only the phone's settings can allow it. */
type CameraAccess = 'unknown' | 'granted' | 'askable' | 'refused';

async function readAccess({ ask = false } = {}): Promise<CameraAccess> {
  try {
    const { Camera } = await loadCamera();
    const permission = await (ask
      ? Camera.requestCameraPermissionsAsync()
      : Camera.getCameraPermissionsAsync());
    if (permission.granted) return 'granted';
    return isRefusedForGood(permission) ? 'refused' : 'askable';
  } catch {
    return 'askable';
  }
}

export function useCameraAccess() {
  const [access, setAccess] = useState<CameraAccess>('unknown');
  useEffect(() => {
    const read = () => void readAccess().then(setAccess);
    read();
    return onCameraAllowed(read);
  }, []);
  return { access, ask: async () => setAccess(await readAccess({ ask: true })) };
}
