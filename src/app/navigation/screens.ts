import type { ComponentType } from 'react';

import type { AccessStackParams, MainRoute, TabParams } from './params';
import { tabRoutes } from './toMainRoute';

/** A screen's code is fetched when the screen is first opened. */
export type Loader = () => Promise<ComponentType>;

type Route = keyof AccessStackParams | keyof TabParams | Exclude<MainRoute, 'MainTabs'>;

/** What is not built yet; each of these routes opens one plain page. The list ends up empty. */
const comingSoon = [
  'Home',
  'Community',
  'Profile',
  'Privacy',
  'Sessions',
  'AnnualRecap',
  'Messages',
  'Conversation',
  'Reminders',
  'AdminBorrows',
  'AdminSuiviBorrows',
  'AdminRoles',
  'AdminSanctions',
  'BookReview',
  'ReviewDetail',
  'Friends',
  'UserProfile',
  'RelayMembers',
  'RelayTransfer',
  'TopContributors',
  'AdminSettings',
  'AdminSecrets',
  'AdminAuditLog',
  'EventDetail',
  'EventForm',
  'RelayPrepSheet',
  'CorvaneRoom',
  'CorvaneForm',
  'FriendChallengeDetail',
  'FriendChallengeCreate',
  'FriendChallengeHistory',
  'RiddleGame',
  'CorvaneDetail',
  'AdminDashboard',
  'AdminPendingMembers',
  'AdminDepots',
  'AdminOrganization',
  'AdminGamification',
  'FeatureFlags',
  'MemberBatch',
  'TesterTimeline',
  'HelpCenter',
  'About',
  'DevSettings',
  'Transfer',
  'Events',
  'Corvane',
  'Reviews',
  'Notifications',
  'TeziSarime',
  'LivingBookDetail',
  'MyLivingBook',
  'OtaDiagnostics',
] as const satisfies Route[];

type ComingSoon = (typeof comingSoon)[number];

const built: Record<Exclude<Route, ComingSoon>, Loader> = {
  Onboarding: () => import('../../screens/auth/OnboardingScreen').then((m) => m.OnboardingScreen),
  Login: () => import('../../screens/auth/LoginScreen').then((m) => m.LoginScreen),
  Register: () => import('../../screens/auth/RegisterScreen').then((m) => m.RegisterScreen),
  ForgotPassword: () =>
    import('../../screens/auth/ForgotPasswordScreen').then((m) => m.ForgotPasswordScreen),
  Catalogue: () =>
    import('../../screens/catalogue/Catalogue/CatalogueScreen').then((m) => m.CatalogueScreen),
  Map: () => import('../../screens/catalogue/Map/MapScreen').then((m) => m.MapScreen),
  LocationPicker: () =>
    import('../../screens/catalogue/LocationPickerScreen').then((m) => m.LocationPickerScreen),
  Recommendations: () =>
    import('../../screens/catalogue/Recommendations/RecommendationsScreen').then((m) => m.RecommendationsScreen),
  AuthorDetail: () =>
    import('../../screens/catalogue/AuthorDetail/AuthorDetailScreen').then((m) => m.AuthorDetailScreen),
  BooksNearby: () =>
    import('../../screens/catalogue/BooksNearby/BooksNearbyScreen').then((m) => m.BooksNearbyScreen),
  Wishlist: () => import('../../screens/catalogue/Wishlist/WishlistScreen').then((m) => m.WishlistScreen),
  FindRelay: () =>
    import('../../screens/relay/FindRelay/FindRelayScreen').then((m) => m.FindRelayScreen),
  Depots: () => import('../../screens/relay/Depots/DepotsScreen').then((m) => m.DepotsScreen),
  DepotBooks: () =>
    import('../../screens/relay/DepotBooks/DepotBooksScreen').then((m) => m.DepotBooksScreen),
  Borrows: () => import('../../screens/borrows/Borrows/BorrowsScreen').then((m) => m.BorrowsScreen),
  PickupRequests: () =>
    import('../../screens/borrows/PickupRequests/PickupRequestsScreen').then((m) => m.PickupRequestsScreen),
  QRScan: () => import('../../screens/borrows/QRScan/QRScanScreen').then((m) => m.QRScanScreen),
  BookDetail: () =>
    import('../../screens/book/BookDetail/BookDetailScreen').then((m) => m.BookDetailScreen),
  AddBook: () => import('../../screens/cataloguing/AddBook/AddBookScreen').then((m) => m.AddBookScreen),
  IsbnScan: () => import('../../screens/cataloguing/IsbnScan/IsbnScanScreen').then((m) => m.IsbnScanScreen),
  BookJourney: () =>
    import('../../screens/book/BookJourney/BookJourneyScreen').then((m) => m.BookJourneyScreen),
  BookWithdraw: () =>
    import('../../screens/book/BookWithdraw/BookWithdrawScreen').then((m) => m.BookWithdrawScreen),
  DeclareRetroactiveLoan: () =>
    import('../../screens/cataloguing/DeclareRetroactiveLoan/DeclareRetroactiveLoanScreen').then(
      (m) => m.DeclareRetroactiveLoanScreen,
    ),
  InventorySession: () =>
    import('../../screens/cataloguing/InventorySession/InventorySessionScreen').then((m) => m.InventorySessionScreen),
  AdminCatalogRequests: () =>
    import('../../screens/cataloguing/AdminCatalogRequests/AdminCatalogRequestsScreen').then(
      (m) => m.AdminCatalogRequestsScreen,
    ),
};

const accessRoutes = ['Onboarding', 'Login', 'Register', 'ForgotPassword'];

const soonPage: Loader = () => import('./ComingSoonScreen').then((m) => m.ComingSoonScreen);

export const screens = {
  ...Object.fromEntries(comingSoon.map((route) => [route, soonPage])),
  ...built,
} as Record<Route, Loader>;

/** Every route of the main stack above the tabs. */
export const mainRoutes = Object.keys(screens).filter(
  (route) => !accessRoutes.includes(route) && !(tabRoutes as readonly string[]).includes(route),
) as Exclude<MainRoute, 'MainTabs'>[];
