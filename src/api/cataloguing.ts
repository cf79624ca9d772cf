import type { Condition } from './books';
import { api } from './client/api';
import { ANSWER_COMES, changing } from './client/changing';
import { path } from './client/path';

export interface DeclaredLoan {
  isbn: string | null;
  title: string;
  author: string;
  publisher: string | null;
  publishedYear: number | null;
  coverPhotoUrl: string | null;
  originalLenderName: string;
  originalLenderContact: string | null;
  approximateLoanDate: string | null;
  expectedReturnDate: string | null;
  returnDestinationType: 'member' | 'depot' | 'unknown';
  returnDestinationMemberId: number | null;
  returnDestinationDepotId: number | null;
  conditionState: Condition;
  conditionNotes: string | null;
}

export interface InventoryScanItem {
  id: number;
  isbn: string;
  title?: string | null;
  author?: string | null;
  /** Any other value is a failed scan. */
  status: 'created' | 'duplicate' | (string & {});
  error_message?: string | null;
}

export interface InventoryTotals {
  total_scans?: number;
  total_created?: number;
  total_duplicates?: number;
  total_errors?: number;
}

export interface InventoryScanSession extends InventoryTotals {
  uuid: string;
  title: string;
  items?: InventoryScanItem[];
}

interface NewSession {
  title: string;
  depotId: number | null;
  isOrgCenter: boolean;
}

interface Scan {
  isbn: string;
  conditionState: Condition;
  copyCount: number;
}

const SESSION = '/api/retroactive/inventory-session';

/** Scans add titles and copies; abandoning the session takes them away again. */
const change = changing('books', 'copies');

export const cataloguing = {
  uploadCover: (cover: FormData) =>
    api.upload<{ url: string }>('/api/retroactive/cover-upload', cover),
  declareLoan: (loan: DeclaredLoan) =>
    changing('loans', 'requests').post('/api/retroactive/retroactive-loan', loan, {
      lost: ANSWER_COMES,
    }),
  claim: (book: string) =>
    changing('loans', 'copies').post(path`/api/retroactive/books/${book}/claim`),

  currentSession: () => api.get<InventoryScanSession | null>(`${SESSION}/current`),
  startSession: (session: NewSession) => changing('inventory').post(`${SESSION}/start`, session),
  scan: (session: string, scan: Scan) =>
    change.post<unknown, { bookTitle: string | null; status: string }>(
      path`/api/retroactive/inventory-session/${session}/scan`,
      scan,
    ),
  finalizeSession: (session: string) =>
    changing('inventory').set<unknown, { stats: InventoryTotals; items: InventoryScanItem[] }>(
      path`/api/retroactive/inventory-session/${session}/finalize`,
      {},
      {
        // A member has one open session at a time: once it is another one, or none, this one is closed.
        proof: async () => {
          const { success, data } = await cataloguing.currentSession();
          return success && data?.uuid !== session;
        },
      },
    ),
  abandonSession: (session: string) =>
    changing('inventory', 'books', 'copies').set(
      path`/api/retroactive/inventory-session/${session}/abandon`,
      {},
    ),
};
