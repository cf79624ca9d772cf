/*
 * Makes demo accounts for the administrators' side: people waiting for approval, suspended
 * members, and those who hold a role. The groups are functions, so dates such as the end of a
 * suspension are counted from the moment applicants is called.
 */
import { daysAgo } from '../demoValues';
import { SAMPLE_DOCUMENT } from '../uploads/sampleDocument';
import { manyNames } from './crowd';
import type { Account } from './members';

/**
 * Only the name is required; whoever takes the list has to supply the other fields of an account.
 */
type Person = Partial<Account> & { name: string };

/**
 * The entries differ on purpose in their proof of residence: verified set to 1, set to 0, a
 * document with no verdict, and no document at all.
 */
const waiting = (): Person[] => [
  {
    name: 'Hery Rakotonirina',
    city: 'Ambohimanarina',
    bio: 'Instituteur, je cherche surtout des livres pour mes élèves.',
    preferred_genres: ['Jeunesse', 'Scolaire', 'Histoire', 'Poésie', 'Roman', 'Science'],
    residence_doc_url: SAMPLE_DOCUMENT,
    residence_doc_verified: 1,
  },
  {
    name: 'Nomena Razafindrakoto',
    city: 'Toamasina',
    residence_doc_url: SAMPLE_DOCUMENT,
    residence_doc_verified: 0,
  },
  // Registered without an e-mail address: the association's service then stores a made-up one.
  { name: 'Lanto Ravelomanana', city: 'Antsirabe', email: '0340000079@sans-email.example' },
  { name: 'Zo Andriamanalina', residence_doc_url: SAMPLE_DOCUMENT },
  // Nearly the name of a member, for the search for similar names.
  {
    name: 'Tahina Rakotomavao',
    city: 'Isoraka - Antananarivo',
    residence_doc_url: SAMPLE_DOCUMENT,
  },
  { name: 'Ratsimihetry Kanto', city: 'Mahamasina - Antananarivo' },
  { name: 'Fenitra Rabemanana Andry', city: 'Itaosy', residence_doc_url: SAMPLE_DOCUMENT },
];

const suspended = (): Person[] => [
  {
    name: 'Rija Andriantsoa',
    city: 'Mahajanga',
    status: 'suspended',
    suspension_reason: 'Comportement irrespectueux envers un membre',
  },
  {
    // The suspension ended yesterday: the first request to the service lifts it.
    name: 'Voary Rasolonjatovo',
    city: 'Fianarantsoa',
    status: 'suspended',
    suspension_reason: 'Livre abîmé non déclaré',
    suspended_until: daysAgo(1),
  },
];

const inCharge = (): Person[] => [
  { name: 'Mialy Randriamampionona', city: 'Antananarivo', role: 'super_admin' },
  {
    name: 'Dera Rakotozafy',
    city: 'Antsirabe',
    pseudo: 'La liseuse des hauts plateaux',
    role: 'contributor',
    is_contributor: true,
  },
  ...manyNames(VOLUNTEERS, 29).map((name) => ({ name, city: 'Toliara', role: 'admin' as const })),
];
/**
 * May stand below inCharge because it is read only when that function runs, after the module has
 * loaded.
 */
const VOLUNTEERS = 27;

/**
 * The status comes after the spread and so applies to everyone waiting. Their dates lie 0.9 days
 * apart, from 0.3 days ago for the first to 5.7 for the seventh.
 */
export const applicants = (): Person[] => [
  ...waiting().map((person, index) => ({
    ...person,
    status: 'pending_admin' as const,
    created_at: daysAgo(0.3 + 0.9 * index),
  })),
  ...suspended(),
  ...inCharge(),
];
