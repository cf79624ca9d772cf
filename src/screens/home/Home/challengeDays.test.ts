import { createTranslate } from '../../../i18n/createTranslate';
import { fr } from '../../../i18n/fr';
import { daysRemaining, formatAvailableUntil, formatDaysLeft } from './challengeDays';

const t = createTranslate(fr);
const NOW = Date.parse('2025-01-10T12:00:00Z');

test.each([
  ['2025-01-10T12:00:01Z', '1 jour restant'],
  ['2025-01-11T12:00:00Z', '1 jour restant'],
  ['2025-01-11T12:00:01Z', '2 jours restants'],
  ['2025-01-01T00:00:00Z', "Se termine aujourd'hui"],
  ['bientôt', "Se termine aujourd'hui"],
  [null, "Se termine aujourd'hui"],
])('what ends at %s: "%s"', (endsAt, text) => {
  expect(formatDaysLeft(daysRemaining(endsAt, NOW), t)).toBe(text);
});

test.each([
  ['2025-01-31T21:30:00Z', "Disponible jusqu'au 1 févr."],
  ['2025-08-15T10:00:00Z', "Disponible jusqu'au 15 août"],
  ['bientôt', ''],
  [undefined, ''],
])('until %s: "%s"', (endsAt, text) => {
  expect(formatAvailableUntil(endsAt, t)).toBe(text);
});
