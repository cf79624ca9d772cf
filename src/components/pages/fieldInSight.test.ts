import { Platform, TextInput, type HostInstance, type ScrollView } from 'react-native';

import { keepFieldInSight, markSearchField } from './fieldInSight';

const field = { measureInWindow: jest.fn(), measureLayout: jest.fn() };
const host = field as unknown as HostInstance;

/** How far the page scrolls for a field of 50 points, when the keyboard leaves it the points from 100 to 400. */
function scrolledFor(top: number): number | undefined {
  const scrollTo = jest.fn();
  const scroller = {
    scrollTo,
    getInnerViewRef: () => ({}),
    getNativeScrollRef: () => ({
      measureInWindow: (tell: (...box: number[]) => void) => tell(0, 100, 360, 300),
    }),
  };
  field.measureInWindow.mockImplementation((tell) => tell(0, top, 320, 50));
  // The page has not been scrolled yet.
  field.measureLayout.mockImplementation((_content, tell) => tell(0, top - 100));
  keepFieldInSight(scroller as unknown as ScrollView);
  return scrollTo.mock.lastCall?.[0].y;
}

test('a field that the keyboard covers comes into sight with its label, a search field to the top', () => {
  jest.spyOn(TextInput.State, 'currentlyFocusedInput').mockReturnValue(host);
  expect([120, 350].map(scrolledFor)).toEqual([undefined, undefined]);
  expect([351, 500].map(scrolledFor)).toEqual([251 - 72, 400 - 72]);
  markSearchField(host);
  expect([90, 120].map(scrolledFor)).toEqual([undefined, 12]);

  // Android's keyboard has closed: whoever has scrolled on stays there.
  jest.replaceProperty(Platform, 'OS', 'android');
  expect(scrolledFor(500)).toBeUndefined();
});
