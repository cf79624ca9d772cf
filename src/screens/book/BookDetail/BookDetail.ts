import type { Dispatch, SetStateAction } from 'react';

import type { User } from '../../../api/auth';
import type { Book, BookCopy, BookQueue, WithdrawalStatus } from '../../../api/books';
import type { CopySummary } from '../../../api/copies';

type Setter<Value> = Dispatch<SetStateAction<Value>>;

export interface CopyList {
  /** In the service's order. */
  data: BookCopy[];
  summary?: CopySummary;
}

/** What the page shows, and how its loading went. */
export interface LoadedTitle {
  bookUuid: string;
  /** The copy that the page was opened for, from a marker of the map. */
  targetCopyUuid: string | null;
  /** An administrator's own view of the title. */
  isAdminView: boolean;
  /** May manage copies: administrators and relay members. */
  isAdminRole: boolean;
  user: User | null;
  book: Book | null;
  copies: CopyList | null;
  loadingDetail: boolean;
  loadError: string | null;
  /** The title comes from the phone, the service being out of reach. */
  offlineMode: boolean;
  cacheStale: boolean;
  /** One more at each return to the page. */
  focusNonce: number;
  /** Loads everything anew, after a change of a copy too. */
  reloadBook: () => void;
}

export type QueueInfo = Pick<
  BookQueue,
  'totalInQueue' | 'userPosition' | 'estimatedDate' | 'queueMembers'
>;

/** What a request made today would give. */
export type QueueDisplay =
  | { kind: 'available' }
  | { kind: 'queue'; position: number; dateStr: string | null };

export interface Queue {
  queueInfo: QueueInfo | null;
  queueDisplay: QueueDisplay | null;
}

/** How many books the member may have, and for how long. */
export interface BorrowRules {
  /** Loans in progress. */
  quota: number;
  borrowLimit: number;
  atLimit: boolean;
  borrowDurationMin: number;
  borrowDurationMax: number;
  borrowDurationDefault: number;
}

export interface Borrowing extends BorrowRules {
  availableCopiesForBorrow: BookCopy[];
  hasMultipleBorrowLocations: boolean;
  /** The borrow sheet is open. */
  showModal: boolean;
  setShowModal: Setter<boolean>;
  /** As typed. */
  dueDays: string;
  setDueDays: (days: string) => void;
  selectedBorrowCopyUuid: string | null;
  setSelectedBorrowCopyUuid: Setter<string | null>;
  /** A borrow request is being sent. */
  loading: boolean;
  openBorrowModal: () => void;
  handleBorrow: () => Promise<void>;
  handleReserve: () => Promise<void>;
  borrowLocationLabel: (copy?: BookCopy | null) => string;
}

export interface Wish {
  inWishlist: boolean;
  toggleWishlist: () => Promise<void>;
}

export interface Claim {
  claimable: boolean;
  claiming: boolean;
  handleClaimBook: () => void;
}

/** A place from which the title can be had: a member, a relay point, or the head office. */
export interface ContactableHolder {
  /** A member's; for the two other kinds one of our own, which never reaches the service. */
  uuid: string;
  name: string;
  copyCount: number;
  sampleState: string | null;
  isVirtual?: true;
  contactType?: 'depot' | 'org';
  depotId?: number;
  depotName?: string | null;
}

export interface ContactInfo {
  label: string;
  kind: 'depot' | 'org';
  description: string;
  email?: string | null;
  phone?: string | null;
  whatsapp?: string | null;
  address?: string | null;
  openingHours?: string | null;
}

export interface Contact {
  uniqueContactableHolders: ContactableHolder[];
  handleContactHolder: () => Promise<void>;
  /** The holder choice sheet. */
  showContactModal: boolean;
  setShowContactModal: Setter<boolean>;
  selectedContactHolderUuid: string | null;
  setSelectedContactHolderUuid: Setter<string | null>;
  handleConfirmContactHolder: () => Promise<void>;
  /** The choice sheet's `onClosed`: what was chosen there opens once the sheet has gone. */
  onContactModalClosed: () => void;
  /** The sheet with a relay point's or the head office's details. */
  showVirtualContactModal: boolean;
  setShowVirtualContactModal: Setter<boolean>;
  virtualContactInfo: ContactInfo | null;
  virtualContactLoading: boolean;
}

export interface EditForm {
  title: string;
  author: string;
  genre: string;
  description: string;
  language: string;
  publisher: string;
  published_year: string;
  pages: string;
  condition_state: string;
}

export interface Editing {
  editModal: boolean;
  setEditModal: Setter<boolean>;
  editForm: EditForm;
  setEditForm: Setter<EditForm>;
  editLoading: boolean;
  coverLoading: boolean;
  openEditModal: () => void;
  handleEditSave: () => Promise<void>;
  handlePickCover: () => Promise<void>;
}

/** The copy manager, opened from a copy's card. */
export interface CopyManaging {
  copyModal: boolean;
  setCopyModal: Setter<boolean>;
  selectedCopy: BookCopy | null;
  setSelectedCopy: Setter<BookCopy | null>;
}

export interface Withdrawing {
  withdrawableCopies: BookCopy[];
  withdrawModal: boolean;
  setWithdrawModal: Setter<boolean>;
  withdrawType: WithdrawalStatus;
  setWithdrawType: Setter<WithdrawalStatus>;
  withdrawReason: string;
  setWithdrawReason: Setter<string>;
  selectedWithdrawCopyUuid: string | null;
  setSelectedWithdrawCopyUuid: Setter<string | null>;
  withdrawLoading: boolean;
  openWithdrawModal: () => void;
  withdrawCopyLabel: (copy: BookCopy, index: number) => string;
  handleWithdraw: () => Promise<void>;
}

export interface Restoring {
  /** Brings a withdrawn title back and stays on the page. */
  handleRestore: () => Promise<void>;
  /** The same for the title's holder, who leaves the page. */
  handleReintegrateAndExit: () => Promise<void>;
}

/** What `useBookDetail` gives: the page's parts each take the slice that they draw. */
export interface BookDetail
  extends
    LoadedTitle,
    Queue,
    Borrowing,
    Wish,
    Claim,
    Contact,
    Editing,
    CopyManaging,
    Withdrawing,
    Restoring {
  /** A reservation, a wish or a restore is being sent. */
  submitting: boolean;
}

/** The same once there is a title to draw: what the parts of the page get. */
export type ShownDetail = BookDetail & { book: Book };
