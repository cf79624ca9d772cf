import { scriptedFetch } from '../../testing/scriptedFetch';
import { clearTokens, startNewSession, storeTokens } from './session';
import { upload } from './upload';

beforeEach(async () => {
  startNewSession();
  await storeTokens('old', 'refresh');
});
afterEach(clearTokens);

test('a form that took longer to fill in than a token lasts goes out all the same', async () => {
  let isRenewed = false;
  const sent = scriptedFetch(({ path }) => {
    if (path === '/api/auth/refresh') {
      isRenewed = true;
      return { body: { success: true, data: { accessToken: 'new', refreshToken: 'next' } } };
    }
    return isRenewed ? { body: { success: true } } : { status: 401, body: { success: false } };
  });
  expect(await upload('/api/reviews', new FormData())).toEqual({ success: true });
  expect(sent.map(({ path }) => path)).toEqual([
    '/api/reviews',
    '/api/auth/refresh',
    '/api/reviews',
  ]);
});

test('a refusal for good comes back as an answer, and nothing is sent again', async () => {
  const sent = scriptedFetch(() => ({ status: 413, body: 'Too large' }));
  expect(await upload('/api/reviews', new FormData())).toMatchObject({
    success: false,
    message: 'Fichier trop volumineux (max 2 Mo).',
  });
  expect(sent).toHaveLength(1);
});

test('a session that has ended during an upload signs the member out', async () => {
  globalThis.__teziSessionExpired = jest.fn();
  scriptedFetch(() => ({ status: 401, body: { success: false } }));
  expect(await upload('/api/reviews', new FormData())).toMatchObject({ success: false });
  expect(globalThis.__teziSessionExpired).toHaveBeenCalledTimes(1);
});
