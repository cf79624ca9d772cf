import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';

import type { Book } from '../api/books';
import { openScreen } from '../testing/openScreen';
import { ReadingStatsInsights } from './ReadingStatsInsights';
import { TodayReadingSummary, fmtTime } from './TodayReadingSummary';

test.each([
  [undefined, "moins d'1 min"],
  [1500, "moins d'1 min"],
  [2000, '2 s'],
  [59999, '59 s'],
  [60000, '1 min'],
  [3600000, '1h'],
  [3900000, '1h 05'],
])('%p ms last %s', (duration, text) => {
  expect(fmtTime(duration)).toBe(text);
});

test("the day's figures tell more, and the book in hand opens", async () => {
  const book = { uuid: 'b', title: 'Vie de Soa', author: 'Haja', daysLeft: 3 } as Book;
  const navigation = await openScreen('Home', () => (
    <TodayReadingSummary
      streakDays={4}
      todayData={{ date: '2026-03-05', pages: 12, duration_ms: 900000, sessions: 2 }}
      currentBook={book}
    />
  ));
  await screen.findByText('5 mars');
  screen.getByText('4j');
  screen.getByText('Haja · 3j restants');
  fireEvent.press(screen.getByRole('button', { name: 'Voir le détail du jour' }));
  await screen.findByText("Aujourd'hui : 12 pages lues · 15 min (2 sessions).");
  fireEvent.press(screen.getByRole('button', { name: 'Ouvrir la fiche de Vie de Soa' }));
  await waitFor(() =>
    expect(navigation.getCurrentRoute()?.params).toMatchObject({ bookUuid: 'b' }),
  );
});

test('months show where one of them has a book', () => {
  const card = (count: number) => (
    <ReadingStatsInsights monthlyData={[3, 4].map((month) => ({ month, count }))} />
  );
  render(card(2));
  screen.getByText('4 livres');
  screen.getByText('mars');
  screen.rerender(card(0));
  expect(screen.queryByText('6 derniers mois')).toBeNull();
});
