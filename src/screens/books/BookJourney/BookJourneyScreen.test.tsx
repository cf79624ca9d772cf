import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { WebView } from 'react-native-webview';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { ThemeProvider } from '../../../theme/ThemeProvider';
import { BookJourneyScreen } from './BookJourneyScreen';

afterEach(() => jest.restoreAllMocks());

const Journey = () => (
  <ThemeProvider>
    <BookJourneyScreen />
  </ThemeProvider>
);
const event = (lat: number | null, type: string) => ({ type, lat, lng: 47, label: '<b>Ivato</b>' });
/** The answers to the first requests, in this order. */
const tell = (...answers: object[]) =>
  interrupt((request) =>
    request.endsWith('/journey') ? Response.json(answers.shift()) : undefined,
  );
const open = () => openScreen('BookJourney', Journey, { params: { bookUuid: 'b-1' } });

test('every event is listed, and without its own distance the journey is measured', async () => {
  const stats = { total_stops: 4, unique_locations: 2, unique_holders: 1 };
  const data = {
    book: { title: 'Candide' },
    stats,
    events: [
      { ...event(-18, 'declared'), ts: '2025-03-05T11:05:00Z', sub: 'Chez Soa' },
      event(-19, 'current'),
      event(null, 'x'),
      event(-20, 'current'),
    ],
  };
  const measured = { ...data, stats: { ...stats, total_distance_km: 12.34 } };
  tell({ success: true, data }, { success: true, data: measured });
  const navigation = await open();
  await screen.findByRole('header', { name: 'Candide' });
  reads('4 | étapes | 2 | lieux uniques | 1 | emprunteurs | 111.2 km | distance');
  reads('Légende | Déclaré (1) | Actuellement (2)');
  reads('1 | Déclaré | 5 mars 2025 à 14:05 | <b>Ivato</b> | Chez Soa');
  screen.getByLabelText('Étape 3 sur 4 : Déclaré — <b>Ivato</b>, Maintenant');

  const page = await waitFor(() => screen.UNSAFE_getByType(WebView));
  expect(page.props.source.html).not.toContain('<b>Ivato');
  expect(page.props.source.html).toMatch(/"lat":-18,[^]*"lat":-19,[^]*"lat":-20,/);
  fireEvent(page, 'message', { nativeEvent: { data: '{"a":"maplib_missing"}' } });
  screen.getByText(/^Carte indisponible \(/);
  fireEvent.press(screen.getByRole('button', { name: 'Réessayer le chargement' }));
  await screen.findByLabelText('12.3 km distance');
  fireEvent.press(screen.getByRole('button', { name: 'Voir la fiche complète du livre' }));
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'BookDetail',
    params: { bookUuid: 'b-1' },
  });
});

test('a book without events says so, once it is known', async () => {
  tell({ success: false }, { success: true, data: {} });
  await open();
  await screen.findByText('Échec du chargement');
  fireEvent.press(screen.getByRole('button', { name: 'Réessayer le chargement' }));
  await screen.findByText('Aucun parcours enregistré');
  screen.getByRole('header', { name: 'Parcours du livre' });
});
