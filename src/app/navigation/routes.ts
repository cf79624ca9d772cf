import type { Book, BookCopy } from '../../api/books';
import type { Salon } from '../../api/salons';
import type { Picked } from '../../hooks/usePickedPoint';
import { page } from './page';
import type { Author, Loaded } from './params';

/** For those who are not signed in. */
export const accessRoutes = {
  Onboarding: page(() => import('../../screens/auth/Onboarding/OnboardingScreen'), {
    path: 'onboarding',
  }),
  Login: page(() => import('../../screens/auth/Login/LoginScreen'), { path: 'login' }),
  Register: page<{ confirmsNumber?: boolean } | undefined>(
    () => import('../../screens/auth/Register/RegisterScreen'),
    { path: 'register' },
  ),
  ForgotPassword: page(() => import('../../screens/auth/ForgotPassword/ForgotPasswordScreen'), {
    title: 'Mot de passe oublié',
    path: 'forgot-password',
  }),
};

export const tabRoutes = {
  Home: page(() => import('../../screens/home/Home/HomeScreen'), { path: 'home' }),
  Catalogue: page<
    | {
        filter?: 'mine' | 'org';
        focusSearch?: boolean;
        genre?: string;
        initialSearch?: string;
        mode?: 'review';
        subTab?: 'list' | 'map' | 'wishlist';
        wishlistOnly?: boolean;
      }
    | undefined
  >(() => import('../../screens/catalogue/Catalogue/CatalogueScreen'), {
    title: (t) => t('catalogue.title'),
    path: 'catalogue',
    query: ['filter', 'genre', 'initialSearch', 'mode', 'subTab'],
    isList: true,
  }),
  Borrows: page<{ initialTab?: string } | undefined>(
    () => import('../../screens/borrows/Borrows/BorrowsScreen'),
    { title: (t) => t('borrows.title'), path: 'transferts', isList: true },
  ),
  Community: page<{ initialSubTab?: 'corvane' | 'events' | 'reviews' | 'tezisarime' } | undefined>(
    () => import('../../screens/community/CommunityScreen'),
    {
      title: (t) => t('community.title'),
      path: 'community',
      query: ['initialSubTab'],
      isList: true,
    },
  ),
  Profile: page<({ initialTab?: string } & Picked) | undefined>(
    () => import('../../screens/space/Profile/ProfileScreen'),
    { title: 'Espace', path: 'espace', query: ['initialTab'] },
  ),
};

export const pageRoutes = {
  Map: page<
    | {
        focusLat?: number | string;
        focusLng?: number | string;
        focusLabel?: string;
        focusSub?: string;
      }
    | undefined
  >(() => import('../../screens/catalogue/Map/MapScreen'), {
    path: 'map',
    query: ['focusLat', 'focusLng', 'focusLabel', 'focusSub'],
  }),
  LocationPicker: page<
    | {
        initialLat?: number | null;
        initialLng?: number | null;
        onPick?: (latitude: number, longitude: number) => void;
        returnScreen?: string;
        returnParams?: object;
      }
    | undefined
  >(() => import('../../screens/catalogue/LocationPickerScreen'), {
    // Dragging the map down must not close the page.
    presentation: { presentation: 'modal', gestureEnabled: false },
  }),
  Recommendations: page(
    () => import('../../screens/catalogue/Recommendations/RecommendationsScreen'),
    { title: 'Recommandations', subtitle: 'Sur mesure, selon vos lectures', isList: true },
  ),
  AuthorDetail: page<{ author: Author }>(
    () => import('../../screens/catalogue/AuthorDetail/AuthorDetailScreen'),
    { id: 'author' },
  ),
  BooksNearby: page(() => import('../../screens/catalogue/BooksNearby/BooksNearbyScreen'), {
    title: 'Les livres près de moi',
    path: 'books-nearby',
    isList: true,
  }),
  Wishlist: page(() => import('../../screens/catalogue/Wishlist/WishlistScreen'), {
    title: 'Wishlist',
    path: 'wishlist',
    isList: true,
  }),

  FindRelay: page<Picked | undefined>(
    () => import('../../screens/relayPoints/FindRelay/FindRelayScreen'),
    { title: 'Trouver un relais', path: 'find-relay', isList: true },
  ),
  Depots: page(() => import('../../screens/relayPoints/Depots/DepotsScreen'), {
    path: 'depots',
    isList: true,
  }),
  DepotBooks: page<{
    depotId?: number | string;
    depotName?: string;
    memberUuid?: string;
    memberName?: string;
  }>(() => import('../../screens/relayPoints/DepotBooks/DepotBooksScreen'), { isList: true }),
  RelayMembers: page<{ relayUuid?: string } | undefined>(
    () => import('../../screens/relayPoints/RelayMembers/RelayMembersScreen'),
    { title: (t) => t('relay.members.title'), isList: true },
  ),
  RelayTransfer: page<{ depotId?: number; depotName?: string } | undefined>(
    () => import('../../screens/relayPoints/RelayTransfer/RelayTransferScreen'),
    { id: 'depotId', isList: true },
  ),
  RelayPrepSheet: page(
    () => import('../../screens/relayPoints/RelayPrepSheet/RelayPrepSheetScreen'),
    { title: 'Fiche de préparation', guard: 'relay', isList: true },
  ),
  Transfer: page(() => import('../../screens/relayPoints/Transfer/TransferScreen'), {
    title: 'Transférer des livres',
  }),
  MemberBatch: page(() => import('../../screens/relayPoints/MemberBatch/MemberBatchScreen'), {
    title: 'Transfert en lot',
    guard: 'admin',
  }),

  PickupRequests: page(() => import('../../screens/borrows/PickupRequests/PickupRequestsScreen'), {
    title: 'Demandes de récupération',
    guard: 'relay',
    isList: true,
  }),
  QRScan: page<
    | {
        mode?: string;
        borrowUuid?: string;
        batchUuid?: string;
        qrData?: unknown;
        instruction?: string;
        bookTitle?: string;
      }
    | undefined
  >(() => import('../../screens/borrows/QRScan/QRScanScreen')),

  BookDetail: page<{ bookUuid: string; book?: Book; adminMode?: boolean; copyUuid?: string }>(
    () => import('../../screens/books/BookDetail/BookDetailScreen'),
    { path: 'book/:bookUuid', id: 'bookUuid' },
  ),
  BookJourney: page<{ bookUuid: string; bookTitle?: string }>(
    () => import('../../screens/books/BookJourney/BookJourneyScreen'),
    { path: 'book/:bookUuid/journey', id: 'bookUuid' },
  ),
  BookWithdraw: page<{ book: Book; copyUuid?: string; copies?: BookCopy[] }>(
    () => import('../../screens/books/BookWithdraw/BookWithdrawScreen'),
    { title: (t) => t('withdraw.title'), id: 'book' },
  ),

  AddBook: page<{ mode?: 'manual'; isbn?: string } | undefined>(
    () => import('../../screens/cataloguing/AddBook/AddBookScreen'),
    { title: 'Ajouter un livre', guard: 'relay' },
  ),
  IsbnScan: page<{ onScanned?: (code: string) => void } | undefined>(
    () => import('../../screens/cataloguing/IsbnScan/IsbnScanScreen'),
  ),
  DeclareRetroactiveLoan: page(
    () => import('../../screens/cataloguing/DeclareRetroactiveLoan/DeclareRetroactiveLoanScreen'),
    { title: 'Déclarer un prêt rétroactif' },
  ),
  InventorySession: page(
    () => import('../../screens/cataloguing/InventorySession/InventorySessionScreen'),
    { guard: 'relay' },
  ),
  AdminCatalogRequests: page(
    () => import('../../screens/cataloguing/AdminCatalogRequests/AdminCatalogRequestsScreen'),
    { title: (t) => t('admin.catalogRequests.title'), guard: 'admin', isList: true },
  ),

  Reviews: page<{ filter?: 'mine' } | undefined>(
    () => import('../../screens/social/Reviews/ReviewsScreen'),
    { title: 'Revues de lecture', path: 'reviews', query: ['filter'], isList: true },
  ),
  ReviewDetail: page<{
    reviewUuid: string;
    authorUuid?: string;
    listMode?: boolean;
    scrollCommentUuid?: string | null;
  }>(() => import('../../screens/social/ReviewDetail/ReviewDetailScreen'), {
    title: (t) => t('reviewDetail.title'),
    id: 'reviewUuid',
  }),
  BookReview: page<{ book?: Book | null; reviewUuid?: string; editMode?: boolean } | undefined>(
    () => import('../../screens/social/BookReview/BookReviewScreen'),
    { id: ['reviewUuid', 'book'] },
  ),
  Friends: page(() => import('../../screens/social/Friends/FriendsScreen'), {
    title: 'Mes amis',
    isList: true,
  }),
  UserProfile: page<{ userUuid: string }>(
    () => import('../../screens/social/UserProfile/UserProfileScreen'),
    { path: 'profile/:userUuid', id: 'userUuid' },
  ),
  TopContributors: page(
    () => import('../../screens/social/TopContributors/TopContributorsScreen'),
    { title: (t) => t('contributors.title'), isList: true },
  ),

  Messages: page(() => import('../../screens/messages/Messages/MessagesScreen'), {
    title: (t) => t('messages.title'),
    isList: true,
  }),
  Conversation: page<{
    userUuid: string;
    userName?: string;
    context?: 'book' | 'event';
    bookUuid?: string;
    prefillMessage?: string;
  }>(() => import('../../screens/messages/Conversation/ConversationScreen'), {
    path: 'conversation/:userUuid',
    id: 'userUuid',
  }),
  Notifications: page(() => import('../../screens/messages/Notifications/NotificationsScreen'), {
    title: (t) => t('notifications.title'),
    path: 'notifications',
    isList: true,
  }),

  Corvane: page(() => import('../../screens/salons/Corvane/CorvaneScreen'), {
    title: (t) => t('corvane.title'),
    subtitle: (t) => t('corvane.subtitle'),
    path: 'corvane',
    isList: true,
  }),
  CorvaneDetail: page<{ uuid: string; name?: string }>(
    () => import('../../screens/salons/CorvaneDetail/CorvaneDetailScreen'),
    { id: 'uuid' },
  ),
  CorvaneRoom: page<{
    uuid: string;
    name?: string;
    listed?: Salon;
    pendingRequester?: { uuid?: string; name?: string };
    initialTab?: 'discussion' | 'pinned' | 'quotes' | 'polls' | 'notes';
    initialMessageUuid?: string;
  }>(() => import('../../screens/salons/CorvaneRoom/CorvaneRoomScreen'), {
    path: 'salon/:uuid',
    query: ['initialTab'],
    id: 'uuid',
  }),
  CorvaneForm: page<
    { salon?: Salon | null; presetName?: string; presetBookUuid?: string } | undefined
  >(() => import('../../screens/salons/CorvaneForm/CorvaneFormScreen'), {
    id: ['salon', 'presetBookUuid'],
  }),

  Events: page(() => import('../../screens/community/Events/EventsScreen'), {
    title: (t) => t('events.screen_title'),
    path: 'events',
    isList: true,
  }),
  EventDetail: page<{ uuid: string }>(
    () => import('../../screens/community/EventDetail/EventDetailScreen'),
    { path: 'event/:uuid', id: 'uuid' },
  ),
  EventForm: page<({ event?: Loaded | null; addPhotos?: boolean } & Picked) | undefined>(
    () => import('../../screens/community/EventForm/EventFormScreen'),
    { id: 'event' },
  ),
  FriendChallengeDetail: page<{ uuid: string }>(
    () => import('../../screens/community/FriendChallengeDetailScreen'),
    { title: 'Défi entre amis', id: 'uuid' },
  ),
  FriendChallengeCreate: page(() => import('../../screens/community/FriendChallengeCreateScreen'), {
    title: 'Nouveau defi',
  }),
  FriendChallengeHistory: page(
    () => import('../../screens/community/FriendChallengeHistoryScreen'),
    { title: 'Mes defis', isList: true },
  ),
  RiddleGame: page(() => import('../../screens/community/RiddleGame/RiddleGameScreen')),
  TeziSarime: page(() => import('../../screens/community/TeziSarime/TeziSarimeScreen'), {
    title: 'Tezi Sarime',
    subtitle: 'Empruntez une histoire humaine',
    isList: true,
  }),
  LivingBookDetail: page<{ uuid: string }>(
    () => import('../../screens/community/LivingBookDetail/LivingBookDetailScreen'),
    { title: 'Tezi Sarime', id: 'uuid' },
  ),
  MyLivingBook: page<{ openCreate?: boolean; editUuid?: string } | undefined>(
    () => import('../../screens/community/MyLivingBook/MyLivingBookScreen'),
    { title: 'Mon livre vivant' },
  ),

  AnnualRecap: page<{ year?: number | string } | undefined>(
    () => import('../../screens/space/AnnualRecap/AnnualRecapScreen'),
    { path: 'recap/:year', id: 'year' },
  ),
  Privacy: page(() => import('../../screens/settings/Privacy/PrivacyScreen'), {
    title: 'Notifications & Vie privée',
  }),
  Sessions: page(() => import('../../screens/settings/Sessions/SessionsScreen'), {
    title: 'Mes sessions',
    isList: true,
  }),
  HelpCenter: page(() => import('../../screens/settings/HelpCenter/HelpCenterScreen'), {
    title: 'Aide & FAQ',
  }),
  About: page(() => import('../../screens/settings/About/AboutScreen'), { title: 'À propos' }),
  DevSettings: page(() => import('../../screens/settings/DevSettings/DevSettingsScreen'), {
    title: 'Réglages Dev',
    subtitle: "Configuration de l'URL d'API (dev only)",
    guard: 'super_admin',
  }),
  OtaDiagnostics: page(() => import('../../screens/settings/OtaDiagnostics/OtaDiagnosticsScreen')),

  AdminDashboard: page(
    () => import('../../screens/administration/AdminDashboard/AdminDashboardScreen'),
    // A swipe would leave the administration by accident.
    { guard: 'admin', presentation: { gestureEnabled: false } },
  ),
  AdminBorrows: page<{ filter?: string } | undefined>(
    () => import('../../screens/administration/AdminBorrows/AdminBorrowsScreen'),
    { title: (t) => t('admin.borrows.title'), guard: 'admin', isList: true },
  ),
  AdminSuiviBorrows: page(
    () => import('../../screens/administration/AdminSuiviBorrows/AdminSuiviBorrowsScreen'),
    { title: (t) => t('suivi.title'), subtitle: (t) => t('suivi.subtitle'), guard: 'super_admin' },
  ),
  Reminders: page(() => import('../../screens/administration/Reminders/RemindersScreen'), {
    title: (t) => t('admin.reminders.title'),
    guard: 'admin',
    isList: true,
  }),
  AdminDepots: page<Picked | undefined>(
    () => import('../../screens/administration/AdminDepots/AdminDepotsScreen'),
    { title: (t) => t('admin.depots.title'), guard: 'admin', isList: true },
  ),
  AdminPendingMembers: page<{ memberUuid?: string } | undefined>(
    () => import('../../screens/administration/AdminPendingMembers/AdminPendingMembersScreen'),
    { title: (t) => t('admin.pendingMembers.title'), guard: 'admin', isList: true },
  ),
  AdminRoles: page(() => import('../../screens/administration/AdminRoles/AdminRolesScreen'), {
    title: (t) => t('admin.roles.title'),
    guard: 'super_admin',
    isList: true,
  }),
  AdminSanctions: page(
    () => import('../../screens/administration/AdminSanctions/AdminSanctionsScreen'),
    { title: (t) => t('admin.sanctions.title'), guard: 'admin', isList: true },
  ),
  AdminSettings: page(
    () => import('../../screens/administration/AdminSettings/AdminSettingsScreen'),
    { title: (t) => t('admin.settings.title'), guard: 'admin' },
  ),
  AdminSecrets: page(() => import('../../screens/administration/AdminSecrets/AdminSecretsScreen'), {
    title: (t) => t('admin.secrets.title'),
    guard: 'super_admin',
  }),
  AdminAuditLog: page(
    () => import('../../screens/administration/AdminAuditLog/AdminAuditLogScreen'),
    { title: "Journal d'audit", guard: 'admin', isList: true },
  ),
  AdminOrganization: page<Picked | undefined>(
    () => import('../../screens/administration/AdminOrganization/AdminOrganizationScreen'),
    { title: (t) => t('admin.organization.title'), guard: 'super_admin' },
  ),
  AdminGamification: page(
    () => import('../../screens/administration/AdminGamification/AdminGamificationScreen'),
    { title: 'Gamification', subtitle: 'Défis, badges et récompenses', guard: 'super_admin' },
  ),
  FeatureFlags: page(() => import('../../screens/administration/FeatureFlags/FeatureFlagsScreen'), {
    title: 'Feature flags',
    guard: 'super_admin',
  }),
  TesterTimeline: page(
    () => import('../../screens/administration/TesterTimeline/TesterTimelineScreen'),
    { title: 'Timeline testeurs', guard: 'super_admin', isList: true },
  ),
};
