import assert from 'node:assert/strict';
import { test } from 'node:test';

import { openEveryPage } from './everyPage';
import { startSignedIn } from './startPhone';

test('every page opens on a small Android phone with large text: nothing is cut off, nor beneath the keyboard', (t) =>
  openEveryPage(t, {
    os: 'android',
    screen: { width: 360, height: 640 },
    fontScale: 1.3,
  }));

test('larger text, set while a page is open, cuts no name, and what was written stays', async (t) => {
  const phone = await startSignedIn(t, '01', { os: 'android' });
  await phone.open('Messages');
  await phone.write(/^Rechercher/, 'Tahina');
  await phone.settle();
  // Also on Home, which stays drawn beneath.
  const linesOfName = () => [
    ...new Set(phone.find('Tahina Rakotomavo').flatMap(({ props }) => props.numberOfLines ?? [])),
  ];
  const before = phone.texts();
  assert.deepEqual(linesOfName(), [1]);
  await phone.setTextSize(1.3);
  assert.deepEqual(linesOfName(), [2]);
  assert.deepEqual(phone.texts(), before);
});
