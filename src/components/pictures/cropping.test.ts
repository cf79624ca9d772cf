/*
 * Plays touches, pinches and wheel turns as plain function calls and compares the numbers that
 * come out, with nothing drawn. A state is measured against AREA first, since a touch is ignored
 * until there is an area and a frame. Each step takes the state that the one before returned.
 * Results are read as the frame on the screen, as the place of the picture or as the cut in its
 * pixels.
 */
import {
  cutOf,
  measured,
  moved,
  placeOf,
  released,
  startCropping,
  touched,
  zoomed,
  type Cropping,
} from './cropping';

const AREA = { width: 428, height: 428 };
const HERE = { x: 0, y: 0 };

/** A picture of 800 × 400 pixels, shown from (14, 114) to (414, 314), two pixels a point. */
const start = () => measured(startCropping({ width: 800, height: 400 }), AREA);
/**
 * The move is the whole way since the touch began, not a step from the last move.
 */
const drag = (cropping: Cropping, [x, y]: number[], [dx, dy]: number[]) =>
  moved(touched(cropping, { x: x!, y: y! }), { x: dx!, y: dy! }, null);
const fingers = (distance: number, x: number, y: number) => ({ distance, middle: { x, y } });
const boxOf = ({ frame }: Cropping) =>
  frame && [frame.x, frame.y, frame.width, frame.height].map(Math.round);

test('the first frame holds nine tenths of the picture, which is cut in its own pixels', () => {
  expect(boxOf(start())).toEqual([34, 124, 360, 180]);
  expect(cutOf(start())).toEqual({ x: 40, y: 20, width: 720, height: 360 });
  expect(cutOf(startCropping({ width: 800, height: 400 }))).toBeNull();
});

// A row gives the touch, its travel and the frame afterwards. In the last row x would be 34 - 90 =
// -56 and stops at the picture's edge, 14; y would be 139 and stops at 134, where the frame's
// lower side meets the picture's.
test.each([
  ['a corner drags two sides', [34, 124], [10, 20], [44, 144, 350, 160]],
  ['so does the corner opposite', [394, 304], [-20, -30], [34, 124, 340, 150]],
  ['the lower side drags one', [214, 304], [50, -40], [34, 124, 360, 140]],
  ['a side drags one, also from above the frame', [36, 40], [30, 90], [64, 124, 330, 180]],
  ['a side stops at the edge of the picture', [394, 220], [100, 0], [34, 124, 380, 180]],
  [
    'a side that is pushed over the other one flips the frame',
    [34, 220],
    [370, 0],
    [394, 124, 56, 180],
  ],
  ['the frame keeps the size of a finger', [34, 220], [340, 0], [338, 124, 56, 180]],
  ['a finger inside moves the frame, on the picture', [200, 220], [-90, 15], [14, 134, 360, 180]],
])('%s', (_, at, by, box) => {
  expect(boxOf(drag(start(), at, by))).toEqual(box);
});

test('of two corners under a finger the nearer is held, of two sides the left one', () => {
  const small = { ...start(), frame: { x: 100, y: 150, width: 56, height: 56 } };
  const heldAt = (x: number, y: number, width = 56) =>
    touched({ ...small, frame: { ...small.frame, width } }, { x, y }).touch?.held;
  // At x = 128 both upper corners are 28 away, and the tie goes to the first in the list of
  // corners; at 130 the right one is nearer, 26 against 30.
  expect([heldAt(128, 150), heldAt(130, 150), heldAt(120, 205)]).toEqual(['tl', 'tr', 'bl']);
  expect(
    touched({ ...small, frame: { x: 100, y: 120, width: 40, height: 180 } }, { x: 120, y: 210 })
      .touch?.held,
  ).toBe('l');
});

test('two fingers zoom around what lies between them, and the one that stays moves the picture on', () => {
  let cropping = touched(start(), { x: 300, y: 260 });
  // The first move with two fingers only notes their distance and middle; the zoom changes from
  // the second on.
  cropping = moved(cropping, HERE, fingers(100, 314, 264));
  cropping = moved(cropping, HERE, fingers(200, 314, 264));
  // The point of the picture that lay there, at three quarters of its width and height, lies there still.
  expect(placeOf(cropping)).toMatchObject({ x: -286, y: -36, width: 800, height: 400 });
  expect(moved(cropping, HERE, fingers(2000, 314, 264)).zoom).toBe(6);

  // The first move after a finger is lifted only notes the 50 points already travelled. The next
  // one, at 60, therefore shifts the picture by 10 and not by 60.
  cropping = moved(cropping, { x: 50, y: 0 }, null);
  expect(placeOf(cropping)).toMatchObject({ x: -286, y: -36 });
  cropping = moved(cropping, { x: 60, y: 5 }, null);
  expect(placeOf(cropping)).toMatchObject({ x: -276, y: -31 });
  expect(released(cropping).touch).toBeNull();
});

test('however far the picture is pushed, its middle stays in view and the frame on it', () => {
  // The touch lies 94 points above the frame, so it holds the picture.
  const cropping = drag(start(), [214, 30], [2000, 2000]);
  expect(cropping.center).toEqual({ x: 0.95 * 428, y: 0.95 * 428 });
  const { x, y } = placeOf(cropping)!;
  expect(cropping.frame).toMatchObject({ x, y });
});

test('a wheel zooms around the mouse', () => {
  // The mouse is on the upper edge of the picture, which therefore stays at y = 114.
  const cropping = zoomed(start(), 2, { x: 214, y: 114 });
  expect(placeOf(cropping)).toMatchObject({ x: -186, y: 114, width: 800 });
  expect(zoomed(cropping, 0.01, HERE).zoom).toBe(1);
});

test('a frame that keeps its proportions does so on whichever side it is dragged, and on the picture', () => {
  const cover = () => measured(startCropping({ width: 800, height: 400 }, null, 2 / 3), AREA);
  expect(boxOf(cover())).toEqual([154, 124, 120, 180]);
  expect(boxOf(drag(cover(), [274, 304], [-30, 0]))).toEqual([154, 124, 90, 135]);
  expect(boxOf(drag(cover(), [214, 124], [0, 30]))).toEqual([154, 154, 100, 150]);
  // Below the frame's top there are 190 points of picture, so the width ends at 190 × 2/3, about
  // 127, although there is more room sideways.
  expect(boxOf(drag(cover(), [274, 304], [300, 300]))).toEqual([154, 124, 127, 190]);
  expect(boxOf(drag(cover(), [154, 214], [30, 50]))).toEqual([184, 124, 90, 135]);
  expect(boxOf(drag(cover(), [154, 124], [-300, -300]))).toEqual([147, 114, 127, 190]);
  expect(boxOf(drag(cover(), [214, 220], [0, 90]))).toEqual([154, 134, 120, 180]);
});
