import { scriptedFetch } from '../../testing/scriptedFetch';
import { api } from './api';
import { changing } from './changing';
import { saveOver } from './saveOver';

const stored = { title: 'Café', author: 'Soa' };
let point: typeof stored;
let isLost: boolean;
let isUnread: boolean;

const fieldsOf = ({ title }: typeof stored) => ({ title });
const save = (before: typeof stored, changes: object) =>
  saveOver(
    () => api.get<typeof stored>('/api/point'),
    { before, typed: { ...fieldsOf(before), ...changes }, fieldsOf },
    (fields) => changing().put('/api/point', fields),
  ).catch(() => null);

beforeEach(() => {
  point = stored;
  isLost = false;
  isUnread = false;
  scriptedFetch(({ method, body }) => {
    if (method !== 'GET') point = { ...point, ...(body as object) };
    if (isUnread && method === 'GET') return { status: 500, body: { success: false } };
    return isLost && method !== 'GET' ? new TypeError() : { body: { success: true, data: point } };
  });
});

test('a record that cannot be read again is saved from the form', async () => {
  isUnread = true;
  await save(stored, { title: 'Café du port' });
  expect(point).toEqual({ ...stored, title: 'Café du port' });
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
