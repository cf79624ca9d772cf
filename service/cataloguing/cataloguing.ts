import type { DeclaredLoanData } from '../../src/api/catalogRequests';
import type { InventoryScanItem } from '../../src/api/cataloguing';
import type { SearchMiss } from '../../src/api/searchMisses';
import type { Place } from '../books/books';
import type { Subject } from '../store';
import { addBook } from './addBook';
import type { BookFacts } from './addTitle';
import { catalogRequests } from './catalogRequests';
import { declaredLoans } from './declaredLoans';
import { inventory } from './inventory';
import { searchMisses } from './searchMisses';
import { seedCatalogRequests, seedSearchMisses } from './seedCataloguing';

/** A search that found nothing, kept as a wish. */
export interface StoredSearchMiss extends SearchMiss {
  memberId: number;
  isbn: string | null;
}

/** A book that a member would like to see in the catalogue, or has from a loan outside the app. */
export interface StoredCatalogRequest {
  uuid: string;
  memberId: number;
  source: 'wishlist' | 'declared_loan';
  status: 'pending' | 'approved' | 'rejected';
  book: BookFacts;
  loan: DeclaredLoanData | null;
  notes: string | null;
  /** The entry of the member's wishlist that the request comes from. */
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
  /** Copies and titles that the session added: they go again when it is abandoned. */
  copyIds: number[];
  titleUuids: string[];
}

interface CataloguingTables {
  searchMisses: StoredSearchMiss[];
  catalogRequests: StoredCatalogRequest[];
  inventorySessions: InventorySession[];
}

export const cataloguing: Subject<CataloguingTables> = {
  seed: () => ({
    searchMisses: seedSearchMisses(),
    catalogRequests: seedCatalogRequests(),
    inventorySessions: [],
  }),
  routes: [
    ['/api/books', addBook],
    ['/api/retroactive/inventory-session', inventory],
    ['/api/retroactive', declaredLoans],
    ['/api/admin/catalog-requests', catalogRequests],
    ['/api/wishlist', searchMisses],
  ],
};
