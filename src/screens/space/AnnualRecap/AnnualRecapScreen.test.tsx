import { fireEvent, screen } from '@testing-library/react-native';
import { Dimensions, ScrollView, Share } from 'react-native';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { yearAt } from '../../../utils/dates';
import { AnnualRecapScreen } from './AnnualRecapScreen';

const thisYear = new Date().getFullYear();
const open = (year?: number | string) =>
  openScreen('AnnualRecap', AnnualRecapScreen, { params: { year }, from: 'MainTabs' });

afterEach(() => jest.restoreAllMocks());

test("last year's recap is told in eleven slides, and shared from the last", async () => {
  const share = jest.spyOn(Share, 'share').mockResolvedValue({ action: 'sharedAction' });
  const navigation = await open(String(thisYear - 1));
  await screen.findByText('1 / 11');
  reads(`${thisYear - 1} en chiffres | 24 | livres lus |
    Soit environ 2.0 livres par mois en moyenne`);
  const { width } = Dimensions.get('window');
  fireEvent.press(screen.getByRole('button', { name: 'Votre genre favori' }));
  const { scrollTo } = screen.UNSAFE_getAllByType(ScrollView)[0]!.instance;
  expect(scrollTo).toHaveBeenLastCalledWith({ x: width, animated: true });
  fireEvent.scroll(screen.getByText(`${thisYear - 1} en chiffres`), {
    nativeEvent: { contentOffset: { x: width, y: 0 } },
  });
  screen.getByText('2 / 11');
  expect(screen.getByRole('button', { name: 'Votre genre favori' })).toBeSelected();
  fireEvent.press(screen.getByRole('button', { name: 'Partager sur les réseaux sociaux' }));
  expect(share).toHaveBeenCalledWith(
    expect.objectContaining({
      message: expect.stringContaining('24 livres lus, genre favori : Roman'),
    }),
  );
  fireEvent.press(screen.getByRole('button', { name: 'Fermer le récap' }));
  expect(navigation.getCurrentRoute()?.name).toBe('MainTabs');
});

test("a link's year that is none opens this year; an answer without a recap can be asked again", async () => {
  let isEmpty = true;
  const asked = interrupt((request) =>
    isEmpty && request.includes('recap') ? Response.json({ success: true }) : undefined,
  );
  await open('2025; drop');
  await screen.findByText('Échec du chargement');
  expect(asked).toContain(`GET /api/users/me/recap/${yearAt(Date.now())}`);
  isEmpty = false;
  fireEvent.press(screen.getByRole('button', { name: 'Réessayer' }));
  await screen.findByText(/^1 \/ \d+$/);
});
