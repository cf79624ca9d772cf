import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { WebView } from 'react-native-webview';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { ThemeProvider } from '../../../theme/ThemeProvider';
import { BookJourneyScreen } from './BookJourneyScreen';

afterEach(() => jest.restoreAllMocks());

const Journey = () => (
  <ThemeProvider>
    <BookJourneyScreen />
  </ThemeProvider>
);
const event = (lat: number | null, type: string) => ({ type, lat, lng: 47, label: '<b>Ivato</b>' });
const tell = (data: object) =>
  interrupt((request) =>
    request.endsWith('/journey') ? Response.json({ success: true, data }) : undefined,
  );
const open = () => openScreen('BookJourney', Journey, { params: { bookUuid: 'b-1' } });

test('every event is listed, and without its own distance the journey is measured', async () => {
  tell({
    book: { title: 'Candide' },
    events: [
      event(-18, 'declared'),
      event(-19, 'current'),
      event(null, 'x'),
      event(-20, 'current'),
    ],
  });
  await open();
  await screen.findByRole('header', { name: 'Candide' });
  screen.getByText('111.2 km');
  screen.getByText('Actuellement (2)');
  screen.getByLabelText('Étape 3 sur 4 : Déclaré — <b>Ivato</b>, Maintenant');

  const page = await waitFor(() => screen.UNSAFE_getByType(WebView));
  expect(page.props.source.html).not.toContain('<b>Ivato');
  fireEvent(page, 'message', { nativeEvent: { data: '{"a":"maplib_missing"}' } });
  screen.getByText(/^Carte indisponible \(/);
  fireEvent.press(screen.getByRole('button', { name: 'Réessayer le chargement' }));
  await screen.findByText('111.2 km');
});

test('a book without events says so', async () => {
  tell({});
  await open();
  await screen.findByText('Aucun parcours enregistré');
  screen.getByRole('header', { name: 'Parcours du livre' });
});
