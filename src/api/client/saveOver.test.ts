import { scriptedFetch } from '../../testing/scriptedFetch';
import { api } from './api';
import { changing } from './changing';
import { saveOver } from './saveOver';

const HOURS = 'Lun-Ven 8h-12h 14h-18h';
const stored = {
  title: 'Café',
  relay_hours: HOURS,
  date: '2026-06-15T21:00:00.000Z',
  time: '18:30:00',
  author: 'Soa',
};
let point: typeof stored;
let isLost: boolean;

// This form reads only the first range of the opening hours.
const fieldsOf = ({ title, relay_hours, date, time }: typeof stored) => ({
  title,
  relay_hours: relay_hours.slice(0, 14),
  date: date.slice(0, 10),
  time: time.slice(0, 5),
});
const save = (before: typeof stored, changes: object) =>
  saveOver(
    () => api.get<typeof stored>('/api/point'),
    { before, typed: { ...fieldsOf(before), ...changes }, fieldsOf },
    (fields) => changing().put('/api/point', fields),
  ).catch(() => null);

beforeEach(() => {
  point = stored;
  isLost = false;
  scriptedFetch(({ method, body }) => {
    if (method !== 'GET') point = { ...point, ...(body as object) };
    return isLost && method !== 'GET' ? new TypeError() : { body: { success: true, data: point } };
  });
});

test('untouched texts go back as the service wrote them, dates as the form sends them', async () => {
  await save(stored, { title: 'Café du port' });
  const dated = { date: '2026-06-15', time: '18:30' };
  expect(point).toEqual({ ...stored, title: 'Café du port', ...dated });
});

test('a field that is put back after a lost answer is sent, and not from a form opened later', async () => {
  const before = { ...stored };
  isLost = true;
  await save(before, { title: 'ANNULÉ' });
  expect(point.title).toBe('ANNULÉ');
  isLost = false;
  await save(before, {});
  expect(point.title).toBe('Café');
  point.title = 'Salon de thé';
  await save(before, {});
  expect(point.title).toBe('Salon de thé');
});
