import type { PermissionResponse } from 'expo-camera';
import { AppState, Linking } from 'react-native';

/** The camera's code comes with the first page that uses it. */
export const loadCamera = () => import('expo-camera');

/** Whether the system no longer asks the member about the camera. */
export const isRefusedForGood = ({ canAskAgain }: PermissionResponse) => !canAskAgain;

/** Whether a camera could be had here at all: a browser gives one over a secure address only. */
export const hasSecureAddress = () => true;

/** Opens the app's page in the phone's settings. A browser has none to open. */
export const openCameraSettings: (() => void) | null = () => void Linking.openSettings();

/** Tells when the member may have allowed the camera outside the app. */
export function onCameraAllowed(tell: () => void): () => void {
  const listener = AppState.addEventListener('change', (state) => {
    if (state === 'active') tell();
  });
  return () => listener.remove();
}
