import type { User } from './auth';
import { notePictureChange, withNewPictures } from './ownRecord';

test('a changed picture is loaded again, unless its address is the picture itself', () => {
  notePictureChange();
  const own = { avatar_url: 'data:image/png;base64,iVBO', cover_url: '/uploads/cover' } as User;
  expect(withNewPictures(own)).toEqual({
    avatar_url: own.avatar_url,
    cover_url: expect.stringMatching(/^\/uploads\/cover\?v=\d+$/),
  });
});
