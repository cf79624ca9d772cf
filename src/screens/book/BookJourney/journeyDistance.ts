import type { BookJourney, JourneyEvent } from '../../../api/books';
import { haversineDistance } from '../../../utils/distance';

/** From each event to the next; one without a position adds nothing, and is not passed over. */
function totalDistanceKm(events: JourneyEvent[]): number {
  return events.reduce((sum, { lat, lng }, index) => {
    const before = events[index - 1];
    const step = haversineDistance(before?.lat, before?.lng, lat, lng);
    return Number.isFinite(step) ? sum + step : sum;
  }, 0);
}

/** "12.4 km", or a dash for a book that has not moved. */
export function journeyDistance({ events, stats }: BookJourney): string {
  const told = stats?.total_distance_km;
  const km = Number.isFinite(told) ? Number(told) : totalDistanceKm(events);
  return km > 0 ? `${km.toFixed(1)} km` : '—';
}
