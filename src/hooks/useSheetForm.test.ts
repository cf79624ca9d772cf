import { act, renderHook } from '@testing-library/react-native';

import { createSheetEntries } from './useSheetEntries';
import { useSheetForm } from './useSheetForm';

const [zadig, candide] = [{ title: 'Zadig' }, { title: 'Candide' }];

test('a sheet starts anew for each row, and keeps showing it while it closes', () => {
  const { result, rerender } = renderHook(
    (opening: typeof zadig | null) => useSheetForm(opening, (row) => ({ note: row?.title ?? '' })),
    { initialProps: zadig },
  );
  act(() => result.current[1]({ note: 'À rendre' }));
  rerender(null);
  expect([result.current[0], result.current[2]]).toEqual([{ note: 'À rendre' }, zadig]);
  rerender(candide);
  expect([result.current[0], result.current[2]]).toEqual([{ note: 'Candide' }, candide]);
});

test('a sheet has something to lose until its texts are as before', () => {
  const sheet = createSheetEntries();
  sheet.noteText('note', 'Merci', 'Merci !');
  sheet.noteText('note', 'Merci !', 'Merci !!');
  expect(sheet.hasNewText()).toBe(true);
  sheet.noteText('note', 'Merci !!', 'Merci');
  expect(sheet.hasNewText()).toBe(false);
});
