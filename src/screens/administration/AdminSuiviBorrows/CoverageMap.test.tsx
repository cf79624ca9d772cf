import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { WebView } from 'react-native-webview';

import type { PageMessage } from '../../../components/map/mapMessages';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { ThemeProvider } from '../../../theme/ThemeProvider';
import { CoverageMap } from './CoverageMap';

const mockInject = jest.fn<void, [string]>();

// The module needs a phone's web view, which Jest does not have.
jest.mock('react-native-webview', () => {
  const { useImperativeHandle } = jest.requireActual<typeof import('react')>('react');
  return {
    WebView({ ref }: { ref: React.Ref<object> }) {
      useImperativeHandle(ref, () => ({ injectJavaScript: mockInject }));
      return null;
    },
  };
});

const tell = (message: PageMessage) =>
  fireEvent(screen.UNSAFE_getByType(WebView), 'message', {
    nativeEvent: { data: JSON.stringify(message) },
  });
const drawn = () =>
  mockInject.mock.calls.map(([script]) => JSON.parse(/\((.*)\)/.exec(script)![1]!));

test('the page is told what to draw once it is ready, and again when it starts anew', async () => {
  interrupt();
  const relay = { lat: -18.9, lng: 47.5, name: '</script><b>' };
  const zones = ['covered', 'proposal', 'watch', 'other'].map((kind) => ({ kind }));
  const coverage = { map: { relays: [relay], zones }, coverRadiusKm: 0 };
  await openScreen('AdminSuiviBorrows', () => (
    <ThemeProvider>
      <CoverageMap coverage={coverage} showProposals={false} />
    </ThemeProvider>
  ));
  await waitFor(() => screen.UNSAFE_getByType(WebView));
  tell({ a: 'html_loaded' });
  expect(drawn()).toEqual([]);
  tell({ a: 'ready' });
  const payload = { relays: [relay], zones: [{ kind: 'covered' }, { kind: 'other' }], radiusKm: 3 };
  expect(drawn()).toEqual([payload]);
  expect(mockInject.mock.lastCall?.[0]).not.toContain('<');

  screen.getByText('Rayon : 3 km');
  screen.getByText('Zone couverte');
  expect(screen.queryByText('À observer')).toBeNull();
  fireEvent.press(screen.getByRole('button', { name: 'Masquer la légende' }));
  expect(screen.queryByText('Zone couverte')).toBeNull();
  tell({ a: 'js_error', m: 'draw:broken' });
  screen.getByText('draw:broken');
  tell({ a: 'ready' });
  expect(drawn()).toEqual([payload, payload]);
});
