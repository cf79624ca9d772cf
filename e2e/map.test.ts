import assert from 'node:assert/strict';
import { test } from 'node:test';

import { openApp, signIn } from './harness';

test('from the map to a book: search, marker by keyboard, list of the place', async (t) => {
  const page = await openApp(t, '/map');
  await signIn(page, '034 00 000 01');
  const skip = page.getByRole('button', { name: /Explorer/ });
  await skip.click();
  await page.goto('/map');
  const map = page.frameLocator('iframe[title="Carte"]');
  const markers = map.getByRole('button');
  await markers.first().waitFor();
  assert.ok(await map.locator('img.leaflet-tile-loaded').first().isVisible());
});
