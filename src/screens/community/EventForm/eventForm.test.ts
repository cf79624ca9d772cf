import { fieldsOf, inputOf, problemsOf, type EventFields } from './eventForm';

const fields = (changes: Partial<EventFields>): EventFields => ({
  ...fieldsOf(null),
  title: 'Soirée',
  date: '2026-06-15',
  ...changes,
});

test.each([
  [{ title: ' ', date: '' }, 'Le titre est obligatoire'],
  [{ date: '' }, 'La date est obligatoire'],
  [{ date_end: '2026-06-14' }, 'La date de fin ne peut pas être antérieure à la date de début.'],
  [
    { date_end: '2026-06-15', time_start: '18:00', time_end: '17:00' },
    "L'heure de fin ne peut pas être antérieure à l'heure de début (même jour).",
  ],
  [
    { time_start: '10:00', time_end: '09:30' },
    "L'heure de fin ne peut pas être antérieure à l'heure de début.",
  ],
  [{ date_end: '2026-06-16', time_start: '18:00', time_end: '17:00' }, undefined],
  [{ time_start: '10:00', time_end: '10:00' }, undefined],
  [{ time_end: '10:00' }, undefined],
])('%o: %s', (changes, problem) => {
  expect(Object.values(problemsOf(fields(changes), false, Date.now()))[0]).toBe(problem);
});

test('a new event begins today at the earliest', () => {
  const now = Date.parse('2026-06-15T20:00+03:00');
  expect(problemsOf(fields({}), true, now)).toEqual({});
  expect(problemsOf(fields({ date: '2026-06-14' }), true, now).date).toMatch('dans le passé');
});

test.each([
  [{ cancellation_deadline_days: '0' }, { cancellation_deadline_days: 0 }],
  [{ cancellation_deadline_days: 'abc' }, { cancellation_deadline_days: 1 }],
  [{ max_attendees: '25 places' }, { max_attendees: 25 }],
  [{ max_attendees: '1 000' }, { max_attendees: 1000 }],
  [{ max_attendees: '1.000' }, { max_attendees: 1000 }],
  [{ max_attendees: '' }, { max_attendees: null }],
  [{ is_free: false, price: ' ' }, { price: '' }],
  [{ is_free: true, price: '10€' }, { price: null }],
  [{ recurrence_end: '2026-07-01' }, { recurrence: 'none', recurrence_end: '2026-07-01' }],
])('%o is sent as %o', (changes, sent) => {
  expect(inputOf(fields(changes))).toMatchObject(sent);
});

test('an event comes back from its fields as it was', () => {
  const written = fields({
    description: 'Un livre chacun.',
    date_end: '2026-06-16',
    location: 'Isoraka',
    location_url: 'geo:-18.9,47.5',
    max_attendees: '9',
    recurrence: 'weekly',
    recurrence_end: '2026-09-01',
    contact_organizer: 'Miora',
    allow_comments: false,
    is_free: false,
    price: '10€',
    registration_deadline: '2026-06-10',
  });
  const event = {
    ...inputOf(written),
    time_start: '09:05:00',
    cancellation_deadline_days: 0,
  };
  const read = { ...event, time_start: '09:05' };
  expect(inputOf(fieldsOf(event))).toEqual(read);
  const unlimited = { ...event, max_attendees: null };
  expect(inputOf(fieldsOf(unlimited)).max_attendees).toBeNull();
  // Midnight in Madagascar, as a service that keeps instants writes it.
  const date = '2026-06-14T21:00:00.000Z';
  expect(inputOf(fieldsOf({ ...event, date }))).toEqual({ ...read, date: '2026-06-15' });
});
