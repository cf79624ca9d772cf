export const markerColors = (isDark: boolean) =>
  isDark
    ? {
        book: '#2A6B52',
        relay: '#B8693D',
        member: '#E0524A',
        outline: '#E8E0D0',
        spread: '#E0524A',
      }
    : {
        book: '#1A4D3A',
        relay: '#8B4513',
        member: '#C62828',
        outline: '#FFFFFF',
        spread: '#9B2C2C',
      };

export type MarkerColors = ReturnType<typeof markerColors>;

/** In the order of the legend. */
export const JOURNEY_KINDS = [
  { type: 'declared', icon: 'map-pin', color: 'gold', label: 'Déclaré' },
  { type: 'deposited', icon: 'package', color: 'orange', label: 'Déposé au relais' },
  { type: 'picked_up', icon: 'package', color: 'orange', label: 'Récupéré du relais' },
  { type: 'borrow_accepted', icon: 'book-open', color: 'green', label: 'Emprunté' },
  { type: 'borrow_returned', icon: 'corner-up-left', color: 'blue', label: 'Retourné' },
  { type: 'current', icon: 'map-pin', color: 'gold', label: 'Actuellement' },
] as const;

type JourneyKind = (typeof JOURNEY_KINDS)[number];

export const journeyKind = (type: string): JourneyKind =>
  JOURNEY_KINDS.find((kind) => kind.type === type) ?? JOURNEY_KINDS[0];

const COPY_COLORS = ['#3B82F6', '#EF4444', '#10B981', '#F59E0B', '#8B5CF6', '#EC4899', '#06B6D4'];

export function copyColor(copyIndex: number, isDark: boolean): string {
  const first = isDark ? '#E0524A' : '#9B2C2C';
  return COPY_COLORS[(copyIndex % (COPY_COLORS.length + 1)) - 1] ?? first;
}

export const COVERAGE_COLORS = {
  relay: '#8B4513',
  covered: '#2D8A5E',
  urgent: '#B8860B',
  proposal: '#C9A227',
  watch: '#8B9BB4',
  outline: '#FFFFFF',
};
