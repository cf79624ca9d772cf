import type { DeclaredLoanData } from '../../src/api/catalogRequests';
import type { InventoryScanItem } from '../../src/api/retroactive';
import type { Place } from '../tables';
import type { BookFacts } from './addBooks';

/** A book that a member would like to see in the catalogue, or has from a loan outside the app. */
export interface StoredCatalogRequest {
  uuid: string;
  memberId: number;
  source: 'wishlist' | 'declared_loan';
  status: 'pending' | 'approved' | 'rejected';
  book: BookFacts;
  loan: DeclaredLoanData | null;
  notes: string | null;
  /** The entry of the member's wishlist that it comes from. */
  searchMissId: number | null;
  created_at: string;
}

/** Books added one after another by their barcodes. */
export interface InventorySession {
  uuid: string;
  memberId: number;
  title: string;
  place: Place;
  isOpen: boolean;
  /** The latest first. */
  items: InventoryScanItem[];
  /** What it added to the catalogue. */
  copyIds: number[];
  titleUuids: string[];
}
