import { daysAgo, uuidOf } from '../demoValues';
import { SAMPLE_DOCUMENT } from '../uploads/sampleDocument';
import { SAMPLE_PORTRAIT } from '../uploads/samplePortrait';
import { applicants } from './applicants';
import { crowd } from './crowd';
import type { Account } from './members';
import { neighbours } from './neighbours';
import { newAccount } from './newAccount';

interface Person extends Partial<Account> {
  name: string;
  city: string;
}

/** The demo's accounts in the order of their phone numbers: 034 00 000 01 and so on. */
const people = (): Person[] => [
  {
    name: 'Miora Rasolofonirina',
    pseudo: 'Miora',
    city: 'Analakely - Antananarivo',
    latitude: -18.9068,
    longitude: 47.5262,
    bio: 'Je lis dans le taxi-be, matin et soir.',
    preferred_genres: ['Roman', 'Littérature africaine', 'Poésie'],
    borrow_limit: 12,
  },
  {
    name: 'Tahina Rakotomavo',
    city: 'Isoraka - Antananarivo',
    latitude: -18.9139,
    longitude: 47.5201,
    bio: 'Mes étagères débordent : venez vous servir.',
    preferred_genres: ['Histoire', 'Classique'],
  },
  {
    name: 'Voahirana Razafimandimby',
    city: 'Ankorondrano - Antananarivo',
    latitude: -18.8832,
    longitude: 47.5267,
    is_relay_member: true,
    relay_depot_id: 1,
    bio: 'Le relais est ouvert tous les jours sauf le dimanche.',
    preferred_genres: ['Jeunesse', 'Cuisine'],
  },
  {
    name: 'Njaka Ramaroson',
    pseudo: 'Njaka lit tout',
    city: 'Ivandry - Antananarivo',
    latitude: -18.8784,
    longitude: 47.5361,
    role: 'contributor',
    is_contributor: true,
    bio: 'Une revue par semaine, promis.',
    preferred_genres: ['Policier', 'Fantasy', 'Science'],
  },
  {
    name: 'Lalaina Andriamparany',
    city: 'Ambohijatovo - Antananarivo',
    latitude: -18.9117,
    longitude: 47.5296,
    role: 'admin',
    is_relay_member: true,
    relay_depot_id: 8,
    relay_hours: 'Mar 17h-19h, Jeu 17h-19h',
    preferred_genres: ['Biographie'],
  },
  {
    name: 'Hasina Raveloarison',
    city: 'Andohalo - Antananarivo',
    latitude: -18.9187,
    longitude: 47.5312,
    role: 'super_admin',
    preferred_genres: ['Droit', 'Histoire'],
  },
  {
    name: 'Fenitra Rabemanana',
    city: 'Itaosy',
    latitude: -18.9176,
    longitude: 47.4719,
    status: 'pending_admin',
    created_at: daysAgo(1.25),
    residence_doc_url: SAMPLE_DOCUMENT,
  },
  {
    name: 'Kanto Ratsimihetry',
    city: 'Mahamasina - Antananarivo',
    latitude: -18.9193,
    longitude: 47.5246,
    status: 'suspended',
    suspension_reason: 'Trois livres rendus avec plus de deux mois de retard.',
    suspended_until: daysAgo(-21),
  },
  {
    name: 'Sitraka Randrianaivo',
    city: 'Ambanidia - Antananarivo',
    latitude: -18.9226,
    longitude: 47.5403,
    status: 'disabled',
    disabled_reason: "Je pars un an à l'étranger.",
  },
  { name: 'Faly Ranaivomanana', city: 'Ivato', status: 'rejected' },
  {
    name: 'Soa Ravonihanitra',
    city: 'Antananarivo',
    avatar_url: SAMPLE_PORTRAIT,
    bio: 'Un roman dans chaque sac.',
    // Some records hold the list as a text.
    preferred_genres: '["Voyage","Développement"]',
  },
];

const newcomers = (): Person[] => [
  { name: 'Ony Rasoarimanga', city: 'Ambatobe', email_verified_at: null },
  {
    name: 'Malala Rabetsitonta',
    city: 'Ankadifotsy - Antananarivo',
    latitude: -18.8967,
    longitude: 47.5268,
    created_at: daysAgo(2),
  },
];

/** 034 00 000 07, and after the first hundred 034 00 001 07. */
const phoneOf = (id: number) => `034 00 ${String(id).padStart(5, '0').replace(/(..)$/, ' $1')}`;

export const seedAccounts = (): Account[] =>
  [...people(), ...neighbours(), ...crowd(), ...newcomers(), ...applicants()].map(
    (person, index) => {
      const id = index + 1;
      const joinedAt = daysAgo(Math.max(10, 400 - 15 * id));
      return newAccount({
        id,
        uuid: uuidOf('a', id),
        role: 'user',
        status: 'active',
        is_relay_member: false,
        is_contributor: false,
        phone: phoneOf(id),
        email: `membre${id}@tezi-varandel.example`,
        created_at: joinedAt,
        email_verified_at: joinedAt,
        last_seen: daysAgo(0.8),
        ...person,
      });
    },
  );

/** Account ids for random picks among active members. The first member comes up more often. */
export const READERS = [1, 1, 1, 2, 3, 4, 5, 6, 12, 13, 14, 15, 16, 17, 19, 20];
