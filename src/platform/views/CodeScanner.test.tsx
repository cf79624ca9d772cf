/*
 * Replaces the camera by a plain element, so that the test can read its props and play a scan
 * itself.
 */
import { render, screen, waitFor } from '@testing-library/react-native';

import { CodeScanner } from './CodeScanner';

jest.mock('expo-camera', () => ({ CameraView: 'CameraView' }));

test('the camera reads the codes that are wanted, and lights when asked to', async () => {
  const read = jest.fn();
  const scanner = (torch: boolean) => (
    <CodeScanner codes={['ean13']} torch={torch} onCode={(text) => read(torch, text)} />
  );
  render(scanner(false));
  const camera = () => screen.UNSAFE_getByType('CameraView' as never).props;
  // The camera is loaded asynchronously: until then nothing is drawn and this lookup throws.
  await waitFor(camera);
  expect(camera()).toMatchObject({
    barcodeScannerSettings: { barcodeTypes: ['ean13'] },
    enableTorch: false,
  });
  // Taken from the first render on purpose: it must still reach the newest `onCode`, which reports
  // true for the torch.
  const { onBarcodeScanned } = camera();
  screen.rerender(scanner(true));
  expect(camera().enableTorch).toBe(true);
  onBarcodeScanned({ data: '978' });
  expect(read.mock.calls).toEqual([[true, '978']]);
});
