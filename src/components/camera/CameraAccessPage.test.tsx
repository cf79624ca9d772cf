import { fireEvent, render, screen } from '@testing-library/react-native';
import { Camera, type PermissionResponse } from 'expo-camera';
import { Linking, Text } from 'react-native';

import { useCameraAccess } from '../../hooks/useCameraAccess';
import { watchReturns } from '../../testing/watchReturns';
import { CameraAccessPage } from './CameraAccessPage';

jest.mock('expo-camera', () => ({
  Camera: { getCameraPermissionsAsync: jest.fn(), requestCameraPermissionsAsync: jest.fn() },
}));

function Scanner({ onLeave }: { onLeave: () => void }) {
  const { access, ask } = useCameraAccess();
  if (access === 'granted') return <Text>Visez le code</Text>;
  return (
    <CameraAccessPage
      text="Pour lire le code du livre."
      canAsk={access !== 'refused'}
      onAsk={ask}
      onCancel={onLeave}
    />
  );
}

test('the camera is asked for; who refuses it for good may still allow it in the settings', async () => {
  const known = jest.mocked(Camera.getCameraPermissionsAsync);
  known.mockResolvedValue({ granted: false, canAskAgain: true } as PermissionResponse);
  const refusal = { granted: false, canAskAgain: false } as PermissionResponse;
  jest.mocked(Camera.requestCameraPermissionsAsync).mockResolvedValue(refusal);
  const openSettings = jest.spyOn(Linking, 'openSettings').mockResolvedValue();
  const returnToApp = watchReturns();
  const leave = jest.fn();
  render(<Scanner onLeave={leave} />);
  const press = async (name: string) =>
    fireEvent.press(await screen.findByRole('button', { name }));

  await press("Autoriser l'accès à la caméra");
  await screen.findByText(/^Vous avez refusé l'accès définitivement\./);
  expect(screen.queryByText('Autoriser la caméra')).toBeNull();
  await press('Annuler');
  expect(leave).toHaveBeenCalledTimes(1);
  await press('Ouvrir les réglages');
  expect(openSettings).toHaveBeenCalledTimes(1);

  known.mockResolvedValue({ granted: true } as PermissionResponse);
  returnToApp();
  await screen.findByText('Visez le code');
  jest.restoreAllMocks();
});
