/*
 * Checks what members read when their account is suspended or disabled. Each test goes through
 * draw, which scripts the server's answers, stores a session and then mounts the screen under the
 * real AuthProvider. The member's fields thus reach the screen through /api/auth/me and not
 * through props.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { Linking } from 'react-native';

import type { User } from '../../api/auth';
import { queryClient } from '../../api/client/queryClient';
import { TeziAlert } from '../../feedback/TeziAlert';
import { AuthProvider } from '../../session/AuthProvider';
import { reads } from '../../testing/reads';
import { scriptedFetch } from '../../testing/scriptedFetch';
import { storeSession } from '../../testing/storeSession';
import { SUPPORT_WHATSAPP } from '../../utils/supportContacts';
import { DisabledScreen } from './DisabledScreen';
import { SuspendedScreen } from './SuspendedScreen';

/**
 * Merges the given fields into the user that /api/auth/me returns. Answers and session must be in
 * place before render, since the provider may ask for the user as soon as it is mounted.
 */
async function draw(Screen: ComponentType, member: Partial<User>) {
  // On other paths the condition is false, and spreading false adds nothing: the body is just {
  // success: true }.
  scriptedFetch(({ path }) => ({
    body: { success: true, ...(path === '/api/auth/me' && { data: { id: 7, ...member } }) },
  }));
  await storeSession();
  render(
    <QueryClientProvider client={queryClient}>
      <AuthProvider>
        <Screen />
      </AuthProvider>
    </QueryClientProvider>,
  );
}

afterEach(() => jest.restoreAllMocks());

const ASK = 'Contactez un administrateur pour réactiver votre compte.';

// Each row holds the name, the user's fields and the text expected under the heading. Noon UTC
// keeps 5 March the same day in time zones less than twelve hours away.
test.each<[string, Partial<User>, string]>([
  [
    'until a day to come',
    { suspension_reason: 'Trois retards.', suspended_until: '2090-03-05T12:00:00Z' },
    `Motif de la suspension | Trois retards. | Fin de suspension | 05 mars 2090 |
      Votre accès sera automatiquement rétabli à la date indiquée.`,
  ],
  ['until a day that has passed', { suspended_until: '2020-03-05T12:00:00Z' }, ASK],
  ['without an end', { suspension_reason: 'Perte.' }, `Motif de la suspension | Perte. | ${ASK}`],
])('suspended %s', async (_, member, facts) => {
  await draw(SuspendedScreen, member);
  // The pattern fits the start of either banner text, so one wait serves all the rows.
  await screen.findByText(/^(Votre accès|Contactez)/);
  reads(`ACCÈS TEMPORAIREMENT SUSPENDU | ${facts}`);
});

test('who has closed the account reads why, and reaches the association', async () => {
  await draw(DisabledScreen, { disabled_reason: 'Je pars un an.' });
  await screen.findByText('Je pars un an.');
  // The refusal to open the link is what leads to the dialog with an address to write to.
  const link = jest.spyOn(Linking, 'openURL').mockRejectedValue(new Error('no WhatsApp'));
  const dialog = jest.spyOn(TeziAlert, 'show').mockReturnValue();
  fireEvent.press(screen.getByRole('button', { name: /^Contacter le support via WhatsApp/ }));
  await waitFor(() => expect(dialog).toHaveBeenCalled());
  expect(link).toHaveBeenCalledWith(SUPPORT_WHATSAPP);
  // The second argument of TeziAlert.show is the message.
  expect(dialog.mock.lastCall?.[1]).toMatch(/^Impossible d'ouvrir WhatsApp\. Écrivez .* à \S+@/);
});
