import type { User } from '../../../api/auth';
import type { Translate } from '../../../i18n/createTranslate';
import type { IconName } from '../../../theme/iconName';
import type { Colors } from '../../../theme/tokens';

type Count = number | undefined;

export interface Counts {
  pendingMembers: Count;
  pendingRequests: Count;
  overdue: Count;
  suspended: Count;
  activeMembers: Count;
  books: Count;
  activeBorrows: Count;
  askedBorrows: Count;
  /** For the menu. Older services send these two under other names, which only the tiles read. */
  badges: { overdue: Count; suspended: Count };
}

type Routes = ReactNavigation.RootParamList;

/** Pages that open without parameters. */
type PlainRoute = {
  [Route in keyof Routes]: undefined extends Routes[Route] ? Route : never;
}[keyof Routes];

export interface Tile {
  icon: IconName;
  label: string;
  color: keyof typeof Colors;
  count: Count;
  opens: PlainRoute;
  filter?: string;
}

export const tilesOf = (counts: Counts, t: Translate): Tile[] => [
  {
    icon: 'user-check',
    label: t('admin.dashboard.validate'),
    color: 'gold',
    count: counts.pendingMembers,
    opens: 'AdminPendingMembers',
  },
  {
    icon: 'alert-triangle',
    label: t('admin.dashboard.overdue'),
    color: 'danger',
    count: counts.overdue,
    opens: 'AdminBorrows',
    filter: 'overdue',
  },
  {
    icon: 'book-open',
    label: t('admin.dashboard.catalog_requests'),
    color: 'blue',
    count: counts.pendingRequests,
    opens: 'AdminCatalogRequests',
  },
  {
    icon: 'shield',
    label: t('admin.dashboard.suspended'),
    color: 'orange',
    count: counts.suspended,
    opens: 'AdminSanctions',
  },
  {
    icon: 'users',
    label: t('admin.dashboard.active_members'),
    color: 'green',
    count: counts.activeMembers,
    opens: 'AdminRoles',
  },
  {
    icon: 'book-open',
    label: t('admin.dashboard.books'),
    color: 'gold',
    count: counts.books,
    opens: 'Catalogue',
  },
  {
    icon: 'refresh-cw',
    label: t('admin.dashboard.active_borrows'),
    color: 'blue',
    count: counts.activeBorrows,
    opens: 'AdminBorrows',
    filter: 'active',
  },
  {
    icon: 'book-open',
    label: t('admin.dashboard.pending_borrow_requests'),
    color: 'gold',
    count: counts.askedBorrows,
    opens: 'AdminBorrows',
    filter: 'pending,accepted',
  },
];

/** "depot" depends on the administrator's own relay point, "scan" needs a parameter. */
export type Target = PlainRoute | 'depot' | 'scan';

export interface MenuItem {
  icon: IconName;
  label: string;
  description: string;
  opens: Target;
  badge?: number;
  /** Who sees the entry; without it, all administrators. */
  for?: 'superAdmins' | 'relayMembers';
}

export interface MenuSection {
  title: string;
  icon: IconName;
  items: MenuItem[];
}

function sectionsOf(counts: Counts, t: Translate): MenuSection[] {
  return [
    {
      title: t('admin.section.validation'),
      icon: 'clipboard',
      items: [
        {
          icon: 'edit-3',
          label: t('admin.item.pending_members'),
          description: t('admin.item.pending_members_desc'),
          opens: 'AdminPendingMembers',
          badge: counts.pendingMembers,
        },
        {
          icon: 'book-open',
          label: t('admin.item.catalog_requests'),
          description: t('admin.item.catalog_requests_desc'),
          opens: 'AdminCatalogRequests',
          badge: counts.pendingRequests,
        },
      ],
    },
    {
      title: t('admin.section.members'),
      icon: 'users',
      items: [
        {
          icon: 'users',
          label: t('admin.item.roles'),
          description: t('admin.item.roles_desc'),
          opens: 'AdminRoles',
          for: 'superAdmins',
        },
        {
          icon: 'shield',
          label: t('admin.item.sanctions'),
          description: t('admin.item.sanctions_desc'),
          opens: 'AdminSanctions',
          badge: counts.badges.suspended,
        },
        {
          icon: 'send',
          label: t('admin.item.batch_transfer'),
          description: t('admin.item.batch_transfer_desc'),
          opens: 'MemberBatch',
        },
        {
          icon: 'trophy',
          label: 'Top contributeurs',
          description: 'Classement des meilleurs contributeurs (livres, critiques, partages)',
          opens: 'TopContributors',
        },
        {
          icon: 'clipboard',
          label: "Journal d'audit",
          description: "Qui a fait quoi dans l'administration",
          opens: 'AdminAuditLog',
        },
      ],
    },
    {
      title: t('admin.section.catalog'),
      icon: 'book-open',
      items: [
        {
          icon: 'book-open',
          label: t('admin.item.catalog'),
          description: t('admin.item.catalog_desc'),
          opens: 'Catalogue',
          badge: counts.books,
        },
        {
          icon: 'plus',
          label: t('admin.item.add_book'),
          description: t('admin.item.add_book_desc'),
          opens: 'AddBook',
        },
      ],
    },
    {
      title: t('admin.section.borrows'),
      icon: 'refresh-cw',
      items: [
        {
          icon: 'clock',
          label: t('admin.item.borrows_dashboard'),
          description: t('admin.item.borrows_dashboard_desc'),
          opens: 'AdminBorrows',
          badge: counts.badges.overdue,
        },
        {
          icon: 'activity',
          label: t('suivi.dashboardEntry'),
          description: t('suivi.dashboardEntryDesc'),
          opens: 'AdminSuiviBorrows',
          for: 'superAdmins',
        },
        {
          icon: 'bell',
          label: t('admin.item.reminders'),
          description: t('admin.item.reminders_desc'),
          opens: 'Reminders',
        },
      ],
    },
    {
      title: 'Mon dépôt',
      icon: 'package',
      items: [
        {
          icon: 'package',
          label: 'Mon dépôt',
          description: 'Inventaire du dépôt, colis à valider, transferts dépôt-dépôt',
          opens: 'depot',
          for: 'relayMembers',
        },
        {
          icon: 'package',
          label: 'Demandes de récupération',
          description: 'Membres venant récupérer un livre à votre dépôt',
          opens: 'PickupRequests',
          for: 'relayMembers',
        },
        {
          icon: 'inbox',
          label: 'Colis à valider',
          description: 'Liste des colis en attente de validation (saisie code ou scan QR)',
          opens: 'Depots',
        },
        {
          icon: 'scan-line',
          label: 'Scanner un QR',
          description: 'Recevoir un colis ou confirmer un transfert',
          opens: 'scan',
        },
      ],
    },
    {
      title: t('admin.section.config'),
      icon: 'settings',
      items: [
        {
          icon: 'building-2',
          label: t('admin.item.organization'),
          description: t('admin.item.organization_desc'),
          opens: 'AdminOrganization',
          for: 'superAdmins',
        },
        {
          icon: 'map-pin',
          label: t('admin.item.relay_points'),
          description: t('admin.item.relay_points_desc'),
          opens: 'AdminDepots',
          for: 'superAdmins',
        },
        {
          icon: 'archive',
          label: t('admin.item.inventory'),
          description: t('admin.item.inventory_desc'),
          opens: 'InventorySession',
        },
        {
          icon: 'settings',
          label: t('admin.item.config'),
          description: t('admin.item.config_desc'),
          opens: 'AdminSettings',
          for: 'superAdmins',
        },
        {
          icon: 'flag',
          label: 'Feature flags',
          description:
            'Activer/désactiver des fonctionnalités (emprunts en pause, sections accueil)',
          opens: 'FeatureFlags',
          for: 'superAdmins',
        },
        {
          icon: 'lock',
          label: t('admin.item.secrets'),
          description: t('admin.item.secrets_desc'),
          opens: 'AdminSecrets',
          for: 'superAdmins',
        },
        {
          icon: 'activity',
          label: 'Timeline testeurs',
          description: 'Voir toutes les actions de chaque testeur (beta test)',
          opens: 'TesterTimeline',
          for: 'superAdmins',
        },
      ],
    },
    {
      title: 'Gamification',
      icon: 'trophy',
      items: [
        {
          icon: 'trophy',
          label: 'Défis & badges',
          description: 'Créer, configurer et publier les défis de lecture',
          opens: 'AdminGamification',
          for: 'superAdmins',
        },
      ],
    },
  ];
}

export function menuFor(user: User, counts: Counts, t: Translate): MenuSection[] {
  const concerns = (item: MenuItem) => {
    if (item.for === 'superAdmins') return user.role === 'super_admin';
    return item.for !== 'relayMembers' || !!user.is_relay_member;
  };
  return sectionsOf(counts, t)
    .map((section) => ({ ...section, items: section.items.filter(concerns) }))
    .filter(({ items }) => items.length > 0);
}
