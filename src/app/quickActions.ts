import { isAdmin, type User } from '../api/auth';
import type { IconName } from '../theme/iconName';
import type { MainStackParams, TabParams } from './navigation/params';

type Destination =
  | { [Tab in keyof TabParams]: { to: Tab; params?: TabParams[Tab]; isTab: true } }[keyof TabParams]
  | {
      [Route in keyof MainStackParams]: {
        to: Route;
        params?: MainStackParams[Route];
        isTab?: false;
      };
    }[keyof MainStackParams];

export type QuickAction = {
  id: string;
  icon: IconName;
  label: string;
  colorKey: 'gold' | 'info' | 'success' | 'warning' | 'danger';
  requiresRole?: (user: User) => boolean;
} & Destination;

const isRelay = (user: User) => !!user.is_relay_member;
const isNotAdmin = (user: User) => !isAdmin(user);

const ACTIONS: QuickAction[] = [
  {
    id: 'dashboard',
    icon: 'shield',
    label: 'Dashboard',
    colorKey: 'gold',
    to: 'AdminDashboard',
    requiresRole: isAdmin,
  },
  {
    id: 'borrow',
    icon: 'book-open',
    label: 'Emprunter un livre',
    colorKey: 'gold',
    to: 'Catalogue',
    isTab: true,
    params: { focusSearch: true },
  },
  {
    id: 'scan-qr',
    icon: 'scan-line',
    label: 'Scanner QR de remise',
    colorKey: 'info',
    to: 'QRScan',
    params: {
      mode: 'auto-scan',
      instruction:
        'Scannez le QR code de remise ou de transfert présenté par le détenteur actuel du livre.',
      bookTitle: '',
    },
  },
  {
    id: 'add-book',
    icon: 'book-marked',
    label: 'Ajouter un livre',
    colorKey: 'success',
    to: 'AddBook',
    requiresRole: (user) => isAdmin(user) || isRelay(user),
  },
  {
    id: 'nearby',
    icon: 'map-pin',
    label: 'Les livres près de moi',
    colorKey: 'danger',
    to: 'BooksNearby',
    requiresRole: isNotAdmin,
  },
  {
    id: 'find-relay',
    icon: 'compass',
    label: 'Trouver un relais',
    colorKey: 'info',
    to: 'FindRelay',
  },
  {
    id: 'review',
    icon: 'edit-3',
    label: 'Publier une revue',
    colorKey: 'warning',
    to: 'Community',
    isTab: true,
    params: { initialSubTab: 'reviews' },
    requiresRole: isNotAdmin,
  },
  {
    id: 'relay-exchange',
    icon: 'refresh-cw',
    label: 'Échanger mes livres',
    colorKey: 'warning',
    to: 'Transfer',
    requiresRole: isRelay,
  },
  {
    id: 'relay-prep',
    icon: 'clipboard',
    label: 'Fiche de préparation',
    colorKey: 'warning',
    to: 'RelayPrepSheet',
    requiresRole: isRelay,
  },
  {
    id: 'messages',
    icon: 'mail',
    label: 'Mes messages',
    colorKey: 'info',
    to: 'Messages',
  },
  {
    id: 'salon',
    icon: 'message-circle',
    label: 'Créer un salon',
    colorKey: 'info',
    to: 'CorvaneForm',
    params: { salon: null },
    requiresRole: (user) => !!user.is_contributor && isNotAdmin(user),
  },
];

export const quickActionsFor = (user: User | null): QuickAction[] =>
  ACTIONS.filter(({ requiresRole }) => !requiresRole || (user && requiresRole(user)));
