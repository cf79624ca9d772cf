import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Share } from 'react-native';

import { openScreen } from '../../../testing/openScreen';
import { ShareProfileCard } from './ShareProfileCard';

const show = (userUuid?: string) =>
  openScreen('Profile', () => (
    <ShareProfileCard visible userUuid={userUuid} userName="" onClose={() => undefined} />
  ));

test('the invitation carries the link, and a closed share sheet says nothing', async () => {
  const share = jest.spyOn(Share, 'share').mockRejectedValue(new Error('dismissed'));
  await show('abc');
  fireEvent.press(await screen.findByRole('button', { name: /^Partager mon profil par message/ }));
  await waitFor(() => expect(share).toHaveBeenCalled());
  expect(share.mock.lastCall?.[0]).toMatchObject({
    message: expect.stringMatching(
      /^Découvrez le profil de Mon profil sur Tezi Varandel ! .+\n\ntezivarandel:\/\/profile\/abc$/u,
    ),
  });
  expect(screen.queryByText(/^Erreur/)).toBeNull();
});

test('without a record there is nothing to share', async () => {
  await show();
  expect(await screen.findByRole('button', { name: 'Partage indisponible' })).toBeDisabled();
  screen.getByText('Profil non disponible — reconnectez-vous pour générer le QR code.');
});
