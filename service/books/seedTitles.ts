import { chance, daysAgo, pick, uuidOf } from '../demoValues';
import { READERS } from '../members/seedAccounts';
import type { Title, Wish } from './books';
import { AFRICA } from './titles/africa';
import { EVERYDAY } from './titles/everyday';
import { LITERATURE } from './titles/literature';

type Facts = Pick<
  Title,
  | 'title'
  | 'subtitle'
  | 'author'
  | 'genre'
  | 'publisher'
  | 'published_year'
  | 'pages'
  | 'tags'
  | 'language'
  | 'description'
>;

/**
 * A heading "# genre", then for each title a line
 *   title — subtitle | author | publisher, year | pages | tags | language, when not French
 * and, indented, what the book tells.
 */
function readTitles(text: string): Facts[] {
  const titles: Facts[] = [];
  let genre = '';
  for (const line of text.split('\n')) {
    const last = titles.at(-1);
    if (line.startsWith('# ')) genre = line.slice(2);
    else if (line.startsWith('  ') && last) {
      last.description = `${last.description ?? ''} ${line.trim()}`.trim();
    } else if (line) titles.push(readFacts(line, genre));
  }
  return titles;
}

function readFacts(line: string, genre: string): Facts {
  const [name = '', author = '', edition = '', pages = '', tags, language] = line.split(' | ');
  const [title = '', subtitle = null] = name.split(' — ');
  const [publisher = '', year] = edition.split(', ');
  return {
    title,
    subtitle,
    author,
    genre,
    publisher,
    published_year: Number(year),
    pages: parseInt(pages, 10),
    tags: tags?.split(', ') ?? [],
    language: language ?? 'Français',
    description: null,
  };
}

const THINGS = [
  'Le Marché',
  'La Route',
  'Les Enfants',
  'Le Secret',
  'La Maison',
  'Les Jardins',
  'La Saison',
  'Les Rivières',
  'Le Retour',
  'La Fille',
  'Les Nuits',
  'Le Gardien',
  'La Lettre',
  'Les Oiseaux',
  'Le Pont',
  'La Mémoire',
  'Les Voisins',
  'Le Silence',
  'La Promesse',
  'Le Dernier Train',
];
const PLACES = [
  'Moramanga',
  'Manakara',
  'Morondava',
  'Sambava',
  'Nosy Be',
  'Ambositra',
  'Toliara',
  'Mahajanga',
  'Tamatave',
  'Antsirabe',
  'Sainte-Marie',
  'Maroantsetra',
  'Farafangana',
  'Ambanja',
  'Vohémar',
];
const FIRST_NAMES = ['Aina', 'Hanta', 'Mamy', 'Noro', 'Tojo', 'Lova', 'Faly', 'Sahondra', 'Rivo'];
const LAST_NAMES = ['Rakoto', 'Rabe', 'Andriamanjato', 'Razafy', 'Ramanana', 'Morel', 'Lambert'];
const GENRES = [
  'Roman',
  'Policier',
  'Histoire',
  'Voyage',
  'Jeunesse',
  'Poésie',
  'Fantasy',
  'Autre',
];

function fillerTitle(number: number): Facts {
  const series = Math.floor(number / (THINGS.length * PLACES.length)) + 1;
  const thing = THINGS[number % THINGS.length];
  const place = PLACES[Math.floor(number / THINGS.length) % PLACES.length];
  return {
    title: `${thing} de ${place}${series > 1 ? `, tome ${series}` : ''}`,
    subtitle: null,
    author: `${pick(FIRST_NAMES, number, 1)} ${pick(LAST_NAMES, number, 2)}`,
    genre: pick(GENRES, number, 3),
    publisher: 'Éditions du Jacaranda',
    published_year: 1960 + Math.floor(chance(number, 4) * 64),
    pages: 96 + Math.floor(chance(number, 5) * 400),
    tags: [],
    language: 'Français',
    description: `Une histoire qui commence à ${place} et que l'on se raconte encore.`,
  };
}

function isbn13(id: number): string {
  const digits = `9782999${String(id).padStart(5, '0')}`;
  const sum = [...digits].reduce((total, digit, i) => total + Number(digit) * (i % 2 ? 3 : 1), 0);
  return `${digits}${(10 - (sum % 10)) % 10}`;
}

/** Some 130 titles; with BOOKS=5000 in the environment, that many. */
export function seedTitles(): Title[] {
  const known = [LITERATURE, AFRICA, EVERYDAY].flatMap(readTitles);
  const missing = Math.max(0, (Number(process.env.BOOKS) || 0) - known.length);
  const fillers = Array.from({ length: missing }, (_, number) => fillerTitle(number));
  return [...known, ...fillers].map((facts, index) => {
    const id = index + 1;
    const uuid = uuidOf('b', id);
    // Mixes the genres among the newest titles. The app marks three titles as new.
    const rank = index < known.length ? (index * 47) % known.length : index;
    const hasOnlyOldNumber = facts.title === 'Batouala';
    return {
      ...facts,
      id,
      uuid,
      isbn: hasOnlyOldNumber || id % 23 === 0 ? null : isbn13(id),
      isbn10: hasOnlyOldNumber ? '2999010214' : null,
      condition_state: null,
      cover_url: id % 19 === 0 ? null : `/uploads/covers/${uuid}.svg`,
      created_at: daysAgo(1.2 * rank + 0.6),
    };
  });
}

/** Friends of the first member: see `members/crowd.ts`. */
const FRIENDS = [25, 26, 27, 28, 29];

export const seedWishes = (titles: Title[]): Wish[] => [
  ...titles
    .slice(0, 200)
    .flatMap(({ id, uuid }) =>
      [...new Set(READERS)]
        .filter((memberId) => chance(id, memberId, 31) > 0.94)
        .map((memberId) => ({ bookUuid: uuid, memberId })),
    ),
  // One title that four friends wish for, and one that two wish for.
  ...[60, 61].flatMap((place, index) =>
    FRIENDS.slice(0, index === 0 ? 4 : 2).flatMap((memberId) => {
      const title = titles[place];
      return title ? { bookUuid: title.uuid, memberId } : [];
    }),
  ),
];
