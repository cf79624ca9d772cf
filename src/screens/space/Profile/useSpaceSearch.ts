import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { isAdmin, type User } from '../../../api/auth';
import type { IconName } from '../../../theme/iconName';
import type { SettingsPart } from '../account/AccountTab';
import type { AccountActions } from '../account/useAccountActions';
import type { Segment } from './useSegments';

export interface SpaceSearchEntry {
  label: string;
  icon: IconName;
  tab: Segment;
  action: () => void;
}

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

interface Options {
  user: User;
  account: AccountActions;
  show: (segment: Segment) => void;
  showPart: (part: SettingsPart) => void;
}

export function useSpaceSearch({ user, account, show, showPart }: Options) {
  const navigation = useNavigation();
  const [isOpen, setOpen] = useState(false);
  const [query, setQuery] = useState('');
  const index = indexOf(user, {
    navigation,
    account,
    showProfile: () => {
      setQuery('');
      show('profile');
    },
    showPart: (part) => {
      setQuery('');
      showPart(part);
    },
  });
  return {
    isOpen,
    toggle: () => {
      setOpen(!isOpen);
      setQuery('');
    },
    query,
    setQuery,
    hasQuery: query.trim() !== '',
    found: findEntries(index, query),
    shortcuts: ACTIVITY_SHORTCUT_LABELS.flatMap(
      (label) => index.find((entry) => entry.label === label) ?? [],
    ),
  };
}

interface Actions extends Pick<Options, 'account' | 'showPart'> {
  navigation: Pick<NavigationProp<ReactNavigation.RootParamList>, 'navigate'>;
  showProfile: () => void;
}

function indexOf(user: User, { navigation, account, showProfile, showPart }: Actions) {
  const entriesOf =
    (tab: Segment) =>
    (...rows: [label: string, icon: IconName, action: () => void][]): SpaceSearchEntry[] =>
      rows.map(([label, icon, action]) => ({ label, icon, tab, action }));
  const profile = entriesOf('profile');
  const settings = entriesOf('settings');

  return [
    ...profile(
      [
        'Mes emprunts',
        'refresh-cw',
        () => navigation.navigate('Borrows', { initialTab: 'borrowed' }),
      ],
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
      ['Récap annuel', 'chart-timeline-variant', () => navigation.navigate('AnnualRecap')],
    ),
    ...settings(
      ['Se déconnecter', 'log-out', account.signOut],
      ['Désactiver mon compte', 'pause', account.disable],
      ['Supprimer mon compte', 'alert-triangle', account.remove],
    ),
    ...(isAdmin(user)
      ? settings(['Dashboard admin', 'shield', () => navigation.navigate('AdminDashboard')])
      : []),
    ...(user.is_relay_member
      ? settings(['Fiche de préparation', 'clipboard', () => navigation.navigate('RelayPrepSheet')])
      : []),
  ];
}

/** Accents must match. */
function findEntries(index: SpaceSearchEntry[], query: string): SpaceSearchEntry[] {
  const sought = query.trim().toLowerCase();
  return sought ? index.filter(({ label }) => label.toLowerCase().includes(sought)) : [];
}
