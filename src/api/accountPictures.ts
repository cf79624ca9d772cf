import { type Picture, pictureForm } from '../utils/pictures';
import { api } from './client';

/**
 * Sent before there is an account, or by a member who corrects them. Apart from `auth`, which every
 * start of the app loads: pictures bring code that only these pages need.
 */
export const accountPictures = {
  sendAvatar: async (picture: Picture) =>
    api.upload<{ avatar_url?: string }>(
      '/api/auth/register-avatar',
      await pictureForm('avatar', 'avatar.jpg', picture),
    ),
  sendResidenceDoc: async (picture: Picture) =>
    api.upload<{ residence_doc_url?: string }>(
      '/api/auth/register-residence-doc',
      await pictureForm('residence_doc', 'residence.jpg', picture),
    ),
};
