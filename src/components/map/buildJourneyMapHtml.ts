import type { JourneyEvent } from '../../api/books';
import type { Position } from '../../api/places';
import type { Palette } from '../../theme/palettes';
import { numericDate } from '../../utils/dates';
import { journeyScript } from './generated/journeyScript';
import { nearHome } from './homes';
import { groupKey } from './mapMessages';
import { copyColor, journeyKind } from './markerLooks';
import type { JourneyPageSettings, JourneyStop } from './page/journeyPage';
import { pageText } from './pageText';

const isPlaced = <Event extends JourneyEvent>(event: Event): event is Event & Position =>
  Number.isFinite(event.lat) && Number.isFinite(event.lng);

const copyOf = ({ copyIndex }: JourneyEvent) => copyIndex ?? 0;

/**
 * Events without a position are left out; the others keep their numbers from the list of events.
 */
export function drawJourney(events: JourneyEvent[], palette: Palette, isDark: boolean) {
  const stops = events.map((event, index) => ({ event, number: index + 1 }));
  // Only a deposit proves that a place is a relay point: any other may be a member's home.
  const relayKeys = new Set(
    events.filter(isPlaced).flatMap((event) => (event.type === 'deposited' ? groupKey(event) : [])),
  );
  const placed = stops.flatMap(({ event, number }) =>
    isPlaced(event)
      ? [{ event: relayKeys.has(groupKey(event)) ? event : nearHome(event), number }]
      : [],
  );
  const copies = [...new Set(placed.map(({ event }) => copyOf(event)))].sort((a, b) => a - b);
  return {
    stops: placed.map(({ event, number }): JourneyStop => {
      const kind = journeyKind(event.type);
      return {
        number,
        at: { lat: event.lat, lng: event.lng },
        fill: palette[kind.color],
        copyColor: copyColor(copyOf(event), isDark),
        kind: kind.label,
        label: event.label ?? '',
        sub: event.sub ?? '',
        date: numericDate(event.ts),
      };
    }),
    lines: copies.map((copy) => ({
      color: copyColor(copy, isDark),
      points: placed
        .filter(({ event }) => copyOf(event) === copy)
        .map(({ event: { lat, lng } }): Position => ({ lat, lng })),
    })),
  };
}

export const buildJourneyMapHtml = (palette: Palette, events: JourneyEvent[], isDark: boolean) =>
  pageText<JourneyPageSettings>({
    title: 'Parcours du livre',
    script: journeyScript,
    settings: { count: events.length, ...drawJourney(events, palette, isDark) },
    palette,
  });
