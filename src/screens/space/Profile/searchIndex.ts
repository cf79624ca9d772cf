import { isAdmin, isSet, type User } from '../../../api/auth';
import type { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import type { IconName } from '../../../components/icons/Icon';
import type { SettingsPart } from '../account/AccountTab';
import type { useAccountActions } from '../account/useAccountActions';
import type { SpaceSearchEntry } from './SpaceSearchEntry';

/** What the activity section leads to, in its order. */
const ACTIVITY_SHORTCUT_LABELS = [
  'Mes emprunts',
  'Mes livres',
  'Mes revues',
  'Mes amis',
  'Messages',
  'Mes évènements',
  'Ma wishlist',
  'Corvane',
  'Sessions appareils',
  'Déclarer un prêt rétroactif',
];

interface Ways {
  user: User;
  navigation: ReturnType<typeof useAppNavigation>;
  account: ReturnType<typeof useAccountActions>;
  showProfile: () => void;
  showPart: (part: SettingsPart) => void;
}

/** Everything that can be found in the member's space. */
export function searchIndexOf({ user, navigation, account, showProfile, showPart }: Ways) {
  const entriesOf =
    (tab: SpaceSearchEntry['tab']) =>
    (...rows: [label: string, icon: IconName, action: () => void][]): SpaceSearchEntry[] =>
      rows.map(([label, icon, action]) => ({ label, icon, tab, action }));
  const profile = entriesOf('profile');
  const settings = entriesOf('settings');
  const year = new Date().getFullYear();

  return [
    ...profile(
      ['Mes emprunts', 'refresh-cw', () => navigation.navigate('Borrows', { initialTab: 'borrowed' })],
      ['Mes livres', 'book-open', () => navigation.navigate('Catalogue', { filter: 'mine' })],
      ['Ma wishlist', 'heart', () => navigation.navigate('Wishlist')],
      ['Mes revues', 'star', () => navigation.navigate('Reviews', { filter: 'mine' })],
      ['Mes amis', 'users', () => navigation.navigate('Friends')],
      ['Messages', 'mail', () => navigation.navigate('Messages')],
      ['Mes évènements', 'calendar', () => navigation.navigate('Events')],
      ['Corvane', 'message-circle', () => navigation.navigate('Community')],
      ['Déclarer un prêt rétroactif', 'clock', () => navigation.navigate('DeclareRetroactiveLoan')],
    ),
    ...settings(
      ['Notifications & Vie privée', 'bell', () => navigation.navigate('Privacy')],
      ['Apparence', 'sun', () => showPart('appearance')],
      ['Thème', 'moon', () => showPart('appearance')],
      ['Langue', 'globe', () => showPart('language')],
      ['Sessions appareils', 'smartphone', () => navigation.navigate('Sessions')],
      ['Sécurité', 'lock', () => showPart('security')],
      ['Changer le mot de passe', 'key', () => showPart('security')],
      ['Aide & FAQ', 'help-circle', () => navigation.navigate('HelpCenter')],
      ['À propos', 'info', () => showPart('about')],
    ),
    ...profile(
      ['Mes badges', 'trophy', showProfile],
      ['Streak de lecture', 'fire', showProfile],
      ['Objectif annuel', 'target', showProfile],
      ['Récap annuel', 'chart-timeline-variant', () => navigation.navigate('AnnualRecap', { year })],
    ),
    ...settings(
      ['Se déconnecter', 'log-out', account.signOut],
      ['Désactiver mon compte', 'pause', account.disable],
      ['Supprimer mon compte', 'alert-triangle', account.remove],
    ),
    ...(isAdmin(user)
      ? settings(['Dashboard admin', 'shield', () => navigation.navigate('AdminDashboard')])
      : []),
    ...(isSet(user.is_relay_member)
      ? settings(['Fiche de préparation', 'clipboard', () => navigation.navigate('RelayPrepSheet')])
      : []),
  ];
}

/** Whose label holds what was typed; accents count. */
export function findEntries(index: SpaceSearchEntry[], query: string): SpaceSearchEntry[] {
  const sought = query.trim().toLowerCase();
  return sought ? index.filter(({ label }) => label.toLowerCase().includes(sought)) : [];
}

export const shortcutsOf = (index: SpaceSearchEntry[]): SpaceSearchEntry[] =>
  ACTIVITY_SHORTCUT_LABELS.flatMap((label) => index.find((entry) => entry.label === label) ?? []);
