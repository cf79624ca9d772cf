import { test } from 'node:test';

import { openEveryPage } from './everyPage';

test('every page opens on a small Android phone with large text: nothing is cut off, nor beneath the keyboard', (t) =>
  openEveryPage(t, {
    os: 'android',
    screen: { width: 360, height: 640 },
    fontScale: 1.3,
  }));
