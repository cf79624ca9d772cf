import { pick } from '../demoValues';
import type { Account } from './members';

const FIRST = [
  'Aina',
  'Andry',
  'Anja',
  'Dina',
  'Fara',
  'Fidy',
  'Hanta',
  'Hery',
  'Iary',
  'Jery',
  'Lova',
  'Mamy',
  'Naina',
  'Nirina',
  'Onja',
  'Rado',
  'Saholy',
  'Tantely',
  'Toky',
  'Volana',
];
const LAST = [
  'Andriamihaja',
  'Rabearison',
  'Raharimanana',
  'Rajaonarison',
  'Rakotoarisoa',
  'Ralambo',
  'Ramanantsoa',
  'Randriamaro',
  'Rasoamanana',
  'Ravelojaona',
  'Razanajatovo',
];
const CITIES = ['Antananarivo', 'Antsirabe', 'Fianarantsoa', 'Mahajanga', 'Toamasina'];

/** Made-up names; another `step` makes others. */
export const manyNames = (count: number, step: number): string[] =>
  Array.from(
    { length: count },
    (_, index) => `${FIRST[index % FIRST.length]} ${LAST[(step * index) % LAST.length]}`,
  );

const CROWD_SIZE = 50;

/** Members without an e-mail address or with a Facebook profile, by their place in the list. */
const CONTACTS: Record<number, Partial<Account>> = {
  12: { email: null },
  13: { facebook_profile: 'Fidy Ravelojaona' },
  14: { facebook_profile: 'facebook.com/hanta.lit' },
};

/** Members without a place on the map, so that lists are long and friends can be found. */
export const crowd = (): (Partial<Account> & { name: string })[] =>
  manyNames(CROWD_SIZE, 3).map((name, index) => ({
    name,
    city: pick(CITIES, index, 61),
    ...CONTACTS[index],
  }));
