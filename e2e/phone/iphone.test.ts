import { test } from 'node:test';

import { openEveryPage } from './everyPage';

test('every page opens on an iPhone: nothing is cut off, nor beneath the keyboard', (t) =>
  openEveryPage(t, { os: 'ios' }));
