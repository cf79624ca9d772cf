import type { Account } from './members';

/** Members who lend to the demo accounts, borrow from them or run relay points. */
export const neighbours = (): (Partial<Account> & { name: string })[] => [
  {
    name: 'Bakoly Andrianjafy',
    city: 'Ampefiloha - Antananarivo',
    latitude: -18.917,
    longitude: 47.517,
    is_relay_member: true,
    relay_depot_id: 2,
    relay_hours: 'Lun-Ven 12h-14h',
  },
  {
    // Lives above the café that is a relay point.
    name: 'Tsiry Rakotondrazaka',
    city: 'Isoraka - Antananarivo',
    latitude: -18.9128,
    longitude: 47.5214,
  },
  {
    name: 'Haja Randriambololona',
    city: 'Ambohipo - Antananarivo',
    latitude: -18.9195,
    longitude: 47.5585,
  },
  {
    name: 'Lalatiana Rasoanirina',
    city: 'Analamahitsy - Antananarivo',
    latitude: -18.8735,
    longitude: 47.548,
    is_relay_member: true,
    relay_depot_id: 4,
    relay_hours: 'Lun-Ven 17h-20h',
    bio: 'Je prends les livres le soir, en rentrant du travail.',
  },
  {
    name: 'Mbola Rafanomezantsoa',
    city: 'Faravohitra - Antananarivo',
    latitude: -18.90501,
    longitude: 47.53101,
  },
  {
    // Lives in the same house as Mbola: the map has both at one point.
    name: 'Nantenaina Ratsimandresy',
    city: 'Faravohitra - Antananarivo',
    latitude: -18.90503,
    longitude: 47.53104,
  },
  {
    name: 'Rivo Andrianasolo',
    city: 'Tanjombato',
    latitude: -18.957,
    longitude: 47.527,
    is_relay_member: true,
    relay_depot_id: 7,
  },
  {
    name: 'Sahondra Raharinosy',
    city: '67 Ha - Antananarivo',
    latitude: -18.905,
    longitude: 47.508,
  },
  {
    name: 'Thierry Rabenja',
    city: 'Ambatobe - Antananarivo',
    latitude: -18.873,
    longitude: 47.559,
  },
  {
    name: 'Vola Ramanitra',
    city: 'Ivato',
    latitude: -18.7969,
    longitude: 47.4788,
  },
  {
    name: 'Zo Andriantsitohaina',
    city: 'Antsirabe',
    latitude: -19.8659,
    longitude: 47.0333,
    is_relay_member: true,
    relay_depot_id: 5,
  },
  {
    name: 'Fanja Botovasoa',
    city: 'Toamasina',
    latitude: -18.1492,
    longitude: 49.4023,
  },
  {
    // A disabled account, still named in the journeys of books.
    name: 'Ny Aina Razaka',
    city: 'Mahajanga',
    latitude: -15.7167,
    longitude: 46.3167,
    status: 'disabled',
  },
];
