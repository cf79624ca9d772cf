import type { PermissionResponse } from 'expo-camera';
import { AppState, Linking } from 'react-native';

export const loadCamera = () => import('expo-camera');

export const isRefusedForGood = ({ canAskAgain }: PermissionResponse) => !canAskAgain;

/** Browsers give no camera to pages without https. */
export const hasSecureAddress = () => true;

export const openCameraSettings: (() => void) | null = () => void Linking.openSettings();

export function onCameraAllowed(tell: () => void): () => void {
  const listener = AppState.addEventListener('change', (state) => {
    if (state === 'active') tell();
  });
  return () => listener.remove();
}
