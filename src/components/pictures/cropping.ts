/** Lengths on the screen, within the area that shows the picture; or pixels of the picture. */
export interface Point {
  x: number;
  y: number;
}
export interface Size {
  width: number;
  height: number;
}
export type Box = Point & Size;

export type Handle = 'tl' | 'tr' | 'br' | 'bl' | 'l' | 'r' | 't' | 'b';

interface Touch {
  held: Handle | 'frame' | 'picture';
  /** Frame, zoom and centre as they were when the touch began. */
  frame: Box;
  zoom: number;
  center: Point;
  /** How far the touch had come when one of two fingers was lifted: the other starts from there. */
  spent: Point;
  pinch: Fingers | null;
}

/** Two fingers: how far apart, and their middle unless it lies far outside. */
export interface Fingers {
  distance: number;
  middle: Point | null;
}

export interface Cropping {
  area: Size | null;
  /** In pixels. */
  picture: Size;
  zoom: number;
  /** The middle of the picture; none until somebody moves it. */
  center: Point | null;
  frame: Box | null;
  touch: Touch | null;
  /** Width to height, which the frame then keeps. */
  ratio: number | null;
}

const MARGIN = 14;
const SMALLEST_FRAME = 56;
const LARGEST_ZOOM = 6;
const CORNER_REACH = 34;
const SIDE_REACH = 26;
const CORNERS = ['tl', 'tr', 'br', 'bl'] as const;

const clamp = (value: number, least: number, most: number) =>
  Math.max(least, Math.min(most, value));
const middleOf = ({ width, height }: Size): Point => ({ x: width / 2, y: height / 2 });

/** The frame stays on the screen while the picture is moved and zoomed beneath it. */
export const startCropping = (
  picture: Size,
  area: Size | null = null,
  ratio: number | null = null,
): Cropping => settled({ area, picture, zoom: 1, center: null, frame: null, touch: null, ratio });

/** Where the picture lies, and how many points a pixel takes. */
export function placeOf({
  area,
  picture,
  zoom,
  center,
}: Cropping): (Box & { scale: number }) | null {
  if (!area || !picture.width || !picture.height) return null;
  const fitting = Math.min(
    (area.width - 2 * MARGIN) / picture.width,
    (area.height - 2 * MARGIN) / picture.height,
  );
  const scale = fitting * zoom;
  const width = picture.width * scale;
  const height = picture.height * scale;
  const middle = center ?? middleOf(area);
  return { x: middle.x - width / 2, y: middle.y - height / 2, width, height, scale };
}

function onPicture(frame: Box, place: Box, ratio: number | null): Box {
  const widest = ratio ? Math.min(place.width, place.height * ratio) : place.width;
  const width = Math.min(Math.max(frame.width, SMALLEST_FRAME), widest);
  const height = ratio
    ? width / ratio
    : Math.min(Math.max(frame.height, SMALLEST_FRAME), place.height);
  return {
    width,
    height,
    x: clamp(frame.x, place.x, place.x + place.width - width),
    y: clamp(frame.y, place.y, place.y + place.height - height),
  };
}

function firstFrame({ x, y, width, height }: Box, ratio: number | null): Box {
  const widest = 0.9 * Math.min(width, height * (ratio ?? Infinity));
  const frame = ratio
    ? { width: widest, height: widest / ratio }
    : {
        width: Math.max(SMALLEST_FRAME, 0.9 * width),
        height: Math.max(SMALLEST_FRAME, 0.9 * height),
      };
  return { ...frame, x: x + (width - frame.width) / 2, y: y + (height - frame.height) / 2 };
}

/** Brings the frame back onto the picture after a change. */
function settled(next: Cropping): Cropping {
  const place = placeOf(next);
  if (!place) return next;
  const { frame, ratio } = next;
  return { ...next, frame: frame ? onPicture(frame, place, ratio) : firstFrame(place, ratio) };
}

export const measured = (known: Cropping, area: Size): Cropping =>
  known.area?.width === area.width && known.area.height === area.height
    ? known
    : settled({ ...known, area });

const moveTo = (known: Cropping, zoom: number, center: Point): Cropping => {
  const { width, height } = known.area!;
  return settled({
    ...known,
    zoom,
    center: {
      x: clamp(center.x, 0.05 * width, 0.95 * width),
      y: clamp(center.y, 0.05 * height, 0.95 * height),
    },
  });
};

function heldAt(frame: Box, at: Point | null): Touch['held'] {
  if (!at) return 'picture';
  const away = {
    l: Math.abs(at.x - frame.x),
    r: Math.abs(at.x - frame.x - frame.width),
    t: Math.abs(at.y - frame.y),
    b: Math.abs(at.y - frame.y - frame.height),
  };
  const [corner] = CORNERS.map((handle) => {
    const [vertical, horizontal] = [...handle] as ['t' | 'b', 'l' | 'r'];
    return { handle, x: away[horizontal], y: away[vertical] };
  })
    .filter(({ x, y }) => x <= CORNER_REACH && y <= CORNER_REACH)
    .sort((one, other) => one.x + one.y - other.x - other.y);
  if (corner) return corner.handle;
  const side = (['l', 'r', 't', 'b'] as const).find((each) => away[each] <= SIDE_REACH);
  if (side) return side;
  const isInside =
    at.x >= frame.x &&
    at.x <= frame.x + frame.width &&
    at.y >= frame.y &&
    at.y <= frame.y + frame.height;
  return isInside ? 'frame' : 'picture';
}

export function touched(known: Cropping, at: Point | null): Cropping {
  const { area, frame, zoom, center } = known;
  if (!area || !frame) return known;
  const touch: Touch = {
    held: heldAt(frame, at),
    frame,
    zoom,
    center: center ?? middleOf(area),
    spent: { x: 0, y: 0 },
    pinch: null,
  };
  return { ...known, touch };
}

export const released = (known: Cropping): Cropping => ({ ...known, touch: null });

/** The side that is dragged follows the finger; when it crosses the opposite side, the frame flips. */
function dragSide(
  start: number,
  length: number,
  isFirst: boolean,
  by: number,
  low: number,
  high: number,
) {
  const end = start + length;
  const anchor = isFirst ? end : start;
  let dragged = clamp((isFirst ? start : end) + by, low, high);
  if (Math.abs(dragged - anchor) < SMALLEST_FRAME) {
    dragged = dragged > anchor ? anchor + SMALLEST_FRAME : anchor - SMALLEST_FRAME;
  }
  return [Math.min(anchor, dragged), Math.abs(dragged - anchor)] as const;
}

function resized(frame: Box, handle: Handle, by: Point, place: Box): Box {
  const next = { ...frame };
  if (/[lr]/.test(handle)) {
    const [low, high] = [place.x, place.x + place.width];
    [next.x, next.width] = dragSide(frame.x, frame.width, handle.includes('l'), by.x, low, high);
  }
  if (/[tb]/.test(handle)) {
    const [low, high] = [place.y, place.y + place.height];
    [next.y, next.height] = dragSide(frame.y, frame.height, handle.includes('t'), by.y, low, high);
  }
  return next;
}

/** The corner or the side opposite to the finger stays in its place. */
function resizedInRatio(frame: Box, handle: Handle, by: Point, place: Box, ratio: number): Box {
  const isLeft = handle.includes('l');
  const isTop = handle.includes('t');
  const right = frame.x + frame.width;
  const bottom = frame.y + frame.height;
  const widest = Math.min(
    isLeft ? right - place.x : place.x + place.width - frame.x,
    (isTop ? bottom - place.y : place.y + place.height - frame.y) * ratio,
  );
  const isSideways = /[lr]/.test(handle);
  const growth = isSideways ? by.x * (isLeft ? -1 : 1) : by.y * (isTop ? -1 : 1) * ratio;
  const width = Math.min(Math.max(frame.width + growth, SMALLEST_FRAME), widest);
  const height = width / ratio;
  return {
    width,
    height,
    x: isLeft ? right - width : frame.x,
    y: isTop ? bottom - height : frame.y,
  };
}

/** Zooms and moves the picture so that the same part of it stays between the fingers. */
function pinched(known: Cropping, touch: Touch, fingers: Fingers): Cropping {
  const { pinch, center } = touch;
  if (!pinch) {
    const { zoom, area } = known;
    const start = { zoom, center: known.center ?? middleOf(area!), pinch: fingers };
    return { ...known, touch: { ...touch, ...start } };
  }
  const zoom = clamp((touch.zoom * fingers.distance) / pinch.distance, 1, LARGEST_ZOOM);
  const ratio = zoom / touch.zoom;
  const from = pinch.middle ?? center;
  const to = fingers.middle ?? from;
  return moveTo(known, zoom, {
    x: to.x - (from.x - center.x) * ratio,
    y: to.y - (from.y - center.y) * ratio,
  });
}

/** `travel`: how far the touch has come since it began. */
export function moved(known: Cropping, travel: Point, fingers: Fingers | null): Cropping {
  const { touch, area } = known;
  const place = placeOf(known);
  if (!touch || !area || !place) return known;
  if (fingers) return pinched(known, touch, fingers);
  if (touch.pinch) {
    // One of two fingers was lifted: the other goes on moving the picture.
    const { zoom, center } = known;
    const rest = { zoom, center: center ?? middleOf(area), spent: travel, pinch: null };
    return { ...known, touch: { ...touch, ...rest, held: 'picture' } };
  }
  const by = { x: travel.x - touch.spent.x, y: travel.y - touch.spent.y };
  const { held, frame, center } = touch;
  if (held === 'picture') {
    return moveTo(known, touch.zoom, { x: center.x + by.x, y: center.y + by.y });
  }
  if (held === 'frame') {
    const shifted = { ...frame, x: frame.x + by.x, y: frame.y + by.y };
    return { ...known, frame: onPicture(shifted, place, known.ratio) };
  }
  const next = known.ratio
    ? resizedInRatio(frame, held, by, place, known.ratio)
    : resized(frame, held, by, place);
  return { ...known, frame: next };
}

export function zoomed(known: Cropping, factor: number, at: Point): Cropping {
  if (!known.area) return known;
  const zoom = clamp(known.zoom * factor, 1, LARGEST_ZOOM);
  const ratio = zoom / known.zoom;
  const center = known.center ?? middleOf(known.area);
  return moveTo(known, zoom, {
    x: at.x - (at.x - center.x) * ratio,
    y: at.y - (at.y - center.y) * ratio,
  });
}

/** What lies in the frame, in pixels of the picture. */
export function cutOf(known: Cropping): Box | null {
  const { frame, picture } = known;
  const place = placeOf(known);
  if (!frame || !place) return null;
  const pixels = (points: number) => Math.round(points / place.scale);
  const x = clamp(pixels(frame.x - place.x), 0, Math.max(0, picture.width - 1));
  const y = clamp(pixels(frame.y - place.y), 0, Math.max(0, picture.height - 1));
  return {
    x,
    y,
    width: clamp(pixels(frame.width), 1, picture.width - x),
    height: clamp(pixels(frame.height), 1, picture.height - y),
  };
}
