import type { Translate } from '../../i18n/createTranslate';
import type { RootParams } from './params';

type Header = [title: string, subtitle?: string];

/**
 * What a page's header says while the page's code is still loading: the same as afterwards. Left
 * out are pages whose title depends on what they show, and those that draw their own header.
 */
export const waitingTitles = (t: Translate): { [Route in keyof RootParams]?: Header } => ({
  ForgotPassword: ['Mot de passe oublié'],

  Catalogue: [t('catalogue.title')],
  Borrows: [t('borrows.title')],
  Community: [t('community.title')],
  Profile: ['Espace'],

  Recommendations: ['Recommandations', 'Sur mesure, selon vos lectures'],
  BooksNearby: ['Les livres près de moi'],
  Wishlist: ['Wishlist'],

  FindRelay: ['Trouver un relais'],
  RelayMembers: [t('relay.members.title')],
  RelayPrepSheet: ['Fiche de préparation'],
  Transfer: ['Transférer des livres'],
  MemberBatch: ['Transfert en lot'],
  PickupRequests: ['Demandes de récupération'],

  BookWithdraw: [t('withdraw.title')],
  AddBook: ['Ajouter un livre'],
  DeclareRetroactiveLoan: ['Déclarer un prêt rétroactif'],
  AdminCatalogRequests: [t('admin.catalogRequests.title')],

  Reviews: ['Revues de lecture'],
  ReviewDetail: [t('reviewDetail.title')],
  Friends: ['Mes amis'],
  TopContributors: [t('contributors.title')],
  Messages: [t('messages.title')],
  Notifications: [t('notifications.title')],

  Corvane: [t('corvane.title'), t('corvane.subtitle')],
  Events: [t('events.screen_title')],
  FriendChallengeDetail: ['Défi entre amis'],
  FriendChallengeCreate: ['Nouveau defi'],
  FriendChallengeHistory: ['Mes defis'],
  TeziSarime: ['Tezi Sarime', 'Empruntez une histoire humaine'],
  LivingBookDetail: ['Tezi Sarime'],
  MyLivingBook: ['Mon livre vivant'],

  Privacy: ['Notifications & Vie privée'],
  Sessions: ['Mes sessions'],
  HelpCenter: ['Aide & FAQ'],
  About: ['À propos'],
  DevSettings: ['Réglages Dev', "Configuration de l'URL d'API (dev only)"],

  AdminBorrows: [t('admin.borrows.title')],
  AdminSuiviBorrows: [t('suivi.title'), t('suivi.subtitle')],
  Reminders: [t('admin.reminders.title')],
  AdminDepots: [t('admin.depots.title')],
  AdminPendingMembers: [t('admin.pendingMembers.title')],
  AdminRoles: [t('admin.roles.title')],
  AdminSanctions: [t('admin.sanctions.title')],
  AdminSettings: [t('admin.settings.title')],
  AdminSecrets: [t('admin.secrets.title')],
  AdminAuditLog: ["Journal d'audit"],
  AdminOrganization: [t('admin.organization.title')],
  AdminGamification: ['Gamification', 'Défis, badges et récompenses'],
  FeatureFlags: ['Feature flags'],
  TesterTimeline: ['Timeline testeurs'],
});
