import { api } from './client/api';
import { changing } from './client/changing';
import { path, withQuery } from './client/path';

export interface DeclaredLoanData {
  original_lender_name?: string | null;
  original_lender_contact?: string | null;
  expected_return_date?: string | null;
  return_destination_type?: string | null;
  condition_state?: string | null;
}

export interface CatalogRequest {
  uuid: string;
  source?: 'wishlist' | (string & {}) | null;
  title: string;
  isbn?: string | null;
  author?: string | null;
  publisher?: string | null;
  publishedDate?: string | null;
  published_year?: number | string | null;
  description?: string | null;
  notes?: string | null;
  userName?: string | null;
  requester_name?: string | null;
  userEmail?: string | null;
  requester_email?: string | null;
  /** An object, or the JSON text of one. */
  retroactive_loan_data?: DeclaredLoanData | string | null;
}

const change = changing('requests', 'books', 'copies', 'loans');

export const catalogRequests = {
  list: (query: { limit: number; status?: 'pending' }) =>
    api.list<CatalogRequest>(withQuery('/api/admin/catalog-requests', query)),
  approve: (uuid: string) => change.set(path`/api/admin/catalog-requests/${uuid}/approve`),
  reject: (uuid: string, reason: string | null) =>
    change.set(path`/api/admin/catalog-requests/${uuid}/reject`, { reason }),
};
