import { fireEvent, render, screen } from '@testing-library/react-native';

import { auth } from '../../api/auth';
import { App } from '../../app/App';
import { interrupt, loseAnswer } from '../../testing/interrupt';
import { storeSession } from '../../testing/storeSession';

test('a registration sent again waits for approval, also when the answer gets lost', async () => {
  const { data } = await auth.login('034 00 000 10', 'demo-1234');
  await storeSession(data);
  render(<App />);
  interrupt((request, answer) => (request.endsWith('/resubmit') ? loseAnswer(answer) : undefined));
  await screen.findByRole('button', { name: 'Modifier mon certificat' });
  fireEvent.press(screen.getByRole('button', { name: /^Soumettre/ }));
  await screen.findByText('Inscription resoumise.');
  await screen.findByText('En attente de validation');
});
