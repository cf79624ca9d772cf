import { act, screen, waitFor } from '@testing-library/react-native';

import { connect } from '../../testing/connect';
import { openScreen } from '../../testing/openScreen';
import { OfflineBanner } from './OfflineBanner';

test('the banner stands over all pages as long as there is no network', async () => {
  await openScreen('About', OfflineBanner);
  await act(async () => connect(false));
  await screen.findByText('Mode hors-ligne');
  await act(async () => connect(true));
  await waitFor(() => expect(screen.queryByText('Mode hors-ligne')).toBeNull());
});
