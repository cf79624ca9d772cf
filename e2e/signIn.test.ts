import { test } from 'node:test';

import { openApp } from './harness';

test('a visitor is asked to sign in', async (t) => {
  const page = await openApp(t);
  await page.getByRole('heading', { name: 'Connexion' }).waitFor();
});
