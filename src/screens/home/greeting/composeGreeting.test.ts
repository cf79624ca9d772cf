import { composeGreeting, getTimeOfDay, type GreetingInput } from './composeGreeting';
import { GREETINGS, SUGGESTIONS, type Mood, type SuggestionTopic } from './greetingTexts';

const now = new Date('2026-12-17T09:00:00Z');
const hoursAgo = (hours: number) => new Date(now.getTime() - hours * 3600_000).toISOString();
const sentence = (input: GreetingInput, at = now) => composeGreeting(input, at).headline();

test('texts move on with the days: a greeting every third, its suggestion every seventh', () => {
  expect(sentence({})).toBe(
    'Bienvenue lecteur, vous êtes ici chez vous. La bibliothèque est ouverte.',
  );
  const member = { totalBorrows: 5 };
  expect(sentence(member)).toBe(
    'Le rythme de la lecture est doux, lecteur. Le froid nous rapproche des histoires.',
  );
  expect(sentence(member, new Date('2026-12-20T09:00:00Z'))).toContain(
    "lecteur, il y a toujours un livre pour l'humeur du jour.",
  );
});

const finished = (hours: number) => ({
  recentlyFinishedBook: { title: 'X', returnedAt: hoursAgo(hours) },
});
const goal = (booksReadThisYear: number, target_books = 12) => ({
  booksReadThisYear,
  readingGoal: { target_books },
});

// 17 December is a Thursday in winter.
test.each<[Mood, SuggestionTopic, string, GreetingInput]>([
  ['celebration', 'finishedBook', 'the goal is reached', { ...goal(12), ...finished(1) }],
  ['celebration', 'winter', 'the goal is behind', goal(13)],
  ['motivation', 'lastBookOfGoal', 'one book is missing', { ...goal(11), ...finished(1) }],
  ['chill', 'winter', 'there is no goal', goal(3, 0)],
  [
    'discovery',
    'finishedBook',
    'a book came back 48 hours ago',
    { ...finished(48), streakDays: 5 },
  ],
  ['chill', 'winter', 'a book came back 49 hours ago', finished(49)],
  ['chill', 'winter', 'a book comes back later', finished(-1)],
  [
    'chill',
    'winter',
    'nobody knows when a book came back',
    { recentlyFinishedBook: { returnedAt: 'hier' } },
  ],
  [
    'gentle_nudge',
    'streakAtRisk',
    'a short streak is at risk',
    { streakDays: 2, lastSeen: hoursAgo(30), ...goal(4) },
  ],
  [
    'encouragement',
    'streak',
    'a streak goes on',
    { streakDays: 5, lastSeen: hoursAgo(2), ...goal(4) },
  ],
  ['encouragement', 'streak', 'the streak has three days', { streakDays: 3 }],
  ['chill', 'winter', 'two days are no streak yet', { streakDays: 2, lastSeen: hoursAgo(2) }],
  ['chill', 'winter', 'one day is no streak', { streakDays: 1, lastSeen: hoursAgo(30) }],
  ['chill', 'winter', 'the last visit is unreadable', { streakDays: 2, lastSeen: 'hier' }],
  [
    'welcome',
    'newcomer',
    'the member joined a week ago',
    { totalBorrows: 2, joinedAt: hoursAgo(7 * 24 + 23) },
  ],
  [
    'chill',
    'winter',
    'the member joined eight days ago',
    { totalBorrows: 0, joinedAt: hoursAgo(8 * 24) },
  ],
  ['chill', 'winter', 'the day of joining is unreadable', { totalBorrows: 0, joinedAt: 'hier' }],
])('%s and %s when %s', (mood, topic, _, input) => {
  const said = sentence({ totalBorrows: 3, firstName: 'Haja', ...input });
  const values = {
    name: 'Haja',
    title: 'X',
    streak: input.streakDays,
    booksRead: input.booksReadThisYear,
  };
  const openings = GREETINGS[mood].map((text) =>
    text.replace(/{(\w+)}/g, (__, key: keyof typeof values) => String(values[key])),
  );
  expect(openings.some((opening) => said.startsWith(opening))).toBe(true);
  expect(SUGGESTIONS[topic].some((suggestion) => said.endsWith(suggestion))).toBe(true);
});

test.each<[string, SuggestionTopic]>([
  ['2026-02-27', 'winter'],
  ['2026-03-02', 'spring'],
  ['2026-05-29', 'spring'],
  ['2026-06-01', 'summer'],
  ['2026-09-01', 'autumn'],
  ['2026-11-30', 'autumn'],
  ['2026-12-19', 'weekend'],
  ['2026-12-20', 'weekend'],
])('on %s a calm reader is told of the %s', (day, topic) => {
  const said = sentence({ totalBorrows: 5 }, new Date(`${day}T12:00:00`));
  expect(SUGGESTIONS[topic].some((suggestion) => said.endsWith(suggestion))).toBe(true);
});

test('names and titles stand as they are, but for what is between braces', () => {
  const book = { recentlyFinishedBook: { title: 'Le prix : 3 $& $1', returnedAt: hoursAgo(1) } };
  expect(sentence({ firstName: 'Ny  {x}Aina', ...book })).toContain('« Le prix : 3 $& $1 »');
  expect(sentence({ firstName: 'Ny  {title}Aina', ...book })).toContain('Ny Aina');
});

test('no greeting of a year leaves a gap', () => {
  const members: GreetingInput[] = [
    {},
    { totalBorrows: 9 },
    { streakDays: 4 },
    { streakDays: 4, lastSeen: hoursAgo(48) },
    goal(1, 1),
    goal(11),
  ];
  for (const member of members) {
    for (let day = 0; day < 365; day += 1) {
      const said = sentence(member, new Date(now.getTime() + day * 24 * 3600_000));
      expect(said).not.toMatch(/[{}]|undefined/);
    }
  }
  const texts = [...Object.values(GREETINGS), ...Object.values(SUGGESTIONS)].flat();
  expect(new Set(texts).size).toBe(texts.length);
});

test.each([
  [5, 59, 'night'],
  [6, 0, 'morning'],
  [11, 0, 'noon'],
  [13, 59, 'noon'],
  [14, 0, 'afternoon'],
  [18, 0, 'evening'],
  [21, 59, 'evening'],
  [22, 0, 'night'],
])('%d:%d is %s', (hour, minute, band) => {
  expect(getTimeOfDay(new Date(2026, 0, 1, hour, minute))).toBe(band);
});
