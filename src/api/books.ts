import type { Flag } from './auth';

/** A title of the catalogue, with the fields that its card shows. */
export interface Book {
  uuid: string;
  title: string;
  author?: string | null;
  description?: string | null;
  /** An outside cover address. */
  cover_external?: string | null;
  /** An absolute address, or a path on the service. */
  cover_url?: string | null;
  copies_available_count?: number | string | null;
  is_available?: Flag | null;
  rating?: number | string | null;
  average_rating?: number | string | null;
  review_count?: number | null;
  reviews_count?: number | null;
  wishlist_count?: number | null;
  distance?: number | string | null;
  distanceKm?: number | string | null;
  distance_label?: string | null;
  holder_name?: string | null;
  depot_name?: string | null;
  /** "lost", "damaged", or another value for a withdrawn book. */
  withdrawal_status?: string | null;
}
