import type { NavigatorScreenParams } from '@react-navigation/native';

import type { Book, BookCopy } from '../../api/books';
import type { MemberSummary } from '../../api/members';

/** A record handed over already loaded. A screen opened by a link works without it. */
interface Loaded {
  uuid: string;
}

/** What the location picker hands back. Links bring texts, the picker numbers. */
interface Picked {
  pickedLat?: number;
  pickedLng?: number;
}

/** A writer, with what the page that leads to theirs knows of them. */
export interface Author {
  name: string;
  portraitUrl?: string | null;
  nationality?: string | null;
  bio?: string | null;
}

export type AccessStackParams = {
  Onboarding: undefined;
  Login: undefined;
  Register: undefined;
  ForgotPassword: undefined;
};

export type TabParams = {
  Home: undefined;
  Catalogue:
    | {
        filter?: 'mine' | 'org';
        focusSearch?: boolean;
        genre?: string;
        initialSearch?: string;
        mode?: 'review';
        subTab?: 'list' | 'map' | 'wishlist';
        wishlistOnly?: boolean;
      }
    | undefined;
  Borrows: { initialTab?: string } | undefined;
  Community: { initialSubTab?: 'corvane' | 'events' | 'reviews' | 'tezisarime' } | undefined;
  Profile: ({ initialTab?: string } & Picked) | undefined;
};

export type MainStackParams = {
  MainTabs: NavigatorScreenParams<TabParams> | undefined;
  Depots: undefined;
  DepotBooks: {
    depotId?: number | string;
    depotName?: string;
    memberUuid?: string;
    memberName?: string;
  };
  Privacy: undefined;
  BookDetail: { bookUuid: string; book?: Book; adminMode?: boolean; copyUuid?: string };
  PickupRequests: undefined;
  Sessions: undefined;
  BookJourney: { bookUuid: string; bookTitle?: string };
  AnnualRecap: { year?: number | string } | undefined;
  Messages: undefined;
  Conversation: {
    userUuid: string;
    userName?: string;
    context?: 'book';
    bookUuid?: string;
    prefillMessage?: string;
  };
  QRScan:
    | {
        mode?: string;
        borrowUuid?: string;
        batchUuid?: string;
        qrData?: unknown;
        instruction?: string;
        bookTitle?: string;
      }
    | undefined;
  AddBook: { mode?: 'manual'; isbn?: string } | undefined;
  IsbnScan: { onScanned?: (code: string) => void } | undefined;
  Reminders: undefined;
  AdminBorrows: { filter?: string } | undefined;
  AdminSuiviBorrows: undefined;
  AdminRoles: undefined;
  AdminSanctions: { member?: MemberSummary } | undefined;
  BookWithdraw: { book: Book; copyUuid?: string; copies?: BookCopy[] };
  BookReview: { book?: Book; reviewUuid?: string; editMode?: boolean };
  ReviewDetail: {
    reviewUuid: string;
    authorUuid?: string;
    listMode?: boolean;
    scrollCommentUuid?: string | null;
  };
  Friends: undefined;
  UserProfile: { userUuid: string };
  RelayMembers: { relayUuid?: string } | undefined;
  RelayTransfer: { depotId?: number; depotName?: string } | undefined;
  TopContributors: undefined;
  AdminSettings: undefined;
  AdminSecrets: undefined;
  AdminAuditLog: undefined;
  DeclareRetroactiveLoan: undefined;
  InventorySession: undefined;
  AdminCatalogRequests: undefined;
  EventDetail: { uuid: string };
  EventForm: ({ event?: Loaded; addPhotos?: boolean } & Picked) | undefined;
  LocationPicker:
    | {
        initialLat?: number | null;
        initialLng?: number | null;
        onPick?: (latitude: number, longitude: number) => void;
        returnScreen?: string;
        returnParams?: object;
      }
    | undefined;
  RelayPrepSheet: undefined;
  CorvaneRoom: {
    uuid: string;
    name?: string;
    pendingRequester?: { uuid?: string; name?: string };
    initialTab?: 'discussion' | 'pinned' | 'quotes' | 'polls' | 'notes';
    initialMessageUuid?: string;
  };
  CorvaneForm: { salon?: Loaded | null } | undefined;
  FriendChallengeDetail: { uuid: string };
  FriendChallengeCreate: undefined;
  FriendChallengeHistory: undefined;
  RiddleGame: undefined;
  CorvaneDetail: { uuid: string; name?: string };
  AdminDashboard: undefined;
  AdminPendingMembers: { memberUuid?: string } | undefined;
  AdminDepots: Picked | undefined;
  AdminOrganization: Picked | undefined;
  AdminGamification: undefined;
  FeatureFlags: undefined;
  MemberBatch: undefined;
  TesterTimeline: undefined;
  HelpCenter: undefined;
  About: undefined;
  DevSettings: undefined;
  Wishlist: undefined;
  Recommendations: undefined;
  AuthorDetail: { author: Author };
  BooksNearby: undefined;
  FindRelay: Picked | undefined;
  Transfer: undefined;
  Map:
    | {
        focusLat?: number | string;
        focusLng?: number | string;
        focusLabel?: string;
        focusSub?: string;
      }
    | undefined;
  Events: undefined;
  Corvane: undefined;
  Reviews: { filter?: 'mine' } | undefined;
  Notifications: undefined;
  TeziSarime: undefined;
  LivingBookDetail: { uuid: string };
  MyLivingBook: { openCreate?: boolean; editUuid?: string } | undefined;
  OtaDiagnostics: undefined;
};

export type MainRoute = keyof MainStackParams;

/** Everything that `navigate()` takes: the tabs also by their own names. */
export type RootParams = AccessStackParams & MainStackParams & TabParams;
