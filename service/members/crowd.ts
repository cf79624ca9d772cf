import { pick } from '../demoValues';
import type { Account } from './members';

const FIRST = [
  'Aina', 'Andry', 'Anja', 'Dina', 'Fara', 'Fidy', 'Hanta', 'Hery', 'Iary', 'Jery', 'Lova', 'Mamy',
  'Naina', 'Nirina', 'Onja', 'Rado', 'Saholy', 'Tantely', 'Toky', 'Volana',
];
const LAST = [
  'Andriamihaja', 'Rabearison', 'Raharimanana', 'Rajaonarison', 'Rakotoarisoa', 'Ralambo',
  'Ramanantsoa', 'Randriamaro', 'Rasoamanana', 'Ravelojaona', 'Razanajatovo',
];
const CITIES = ['Antananarivo', 'Antsirabe', 'Fianarantsoa', 'Mahajanga', 'Toamasina'];

/** Made-up names; another `step` makes others. */
export const manyNames = (count: number, step: number): string[] =>
  Array.from(
    { length: count },
    (_, index) => `${FIRST[index % FIRST.length]} ${LAST[(step * index) % LAST.length]}`,
  );

const SIZE = 50;

/** Some are reached in fewer ways than others, by their place in the list. */
const REACHED: Record<number, Partial<Account>> = {
  12: { email: null },
  13: { facebook_profile: 'Fidy Ravelojaona' },
  14: { facebook_profile: 'facebook.com/hanta.lit' },
};

/** Members without a place on the map or books of their own: friends to find, long lists to scroll. */
export const crowd = (): (Partial<Account> & { name: string })[] =>
  manyNames(SIZE, 3).map((name, index) => ({
    name,
    city: pick(CITIES, index, 61),
    ...REACHED[index],
  }));
