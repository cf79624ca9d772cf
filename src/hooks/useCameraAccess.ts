import { useEffect, useState } from 'react';

import { isRefusedForGood, loadCamera, onCameraAllowed } from '../platform/device/camera';

/** "refused": only the settings of the phone can still allow it. */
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
    // The camera's code could not be fetched, or nothing tells about it: asking tries again.
    return 'askable';
  }
}

/** Whether the camera may be used, also after the member changed it in the settings. */
export function useCameraAccess() {
  const [access, setAccess] = useState<CameraAccess>('unknown');
  useEffect(() => {
    const read = () => void readAccess().then(setAccess);
    read();
    return onCameraAllowed(read);
  }, []);
  return { access, ask: async () => setAccess(await readAccess({ ask: true })) };
}
