import { type Picture, photoForm } from '../utils/pictures';
import { api } from './client';

/**
 * Pictures of a member. Apart from `auth`, which every start of the app loads: they bring code that
 * only some pages need.
 */
export const accountPictures = {
  /** For a registration, before there is an account. */
  sendAvatar: async (picture: Picture) =>
    api.upload<{ avatar_url?: string }>(
      '/api/auth/register-avatar',
      await photoForm('avatar', 'avatar.jpg', picture, 'avatar'),
    ),
  sendResidenceDoc: async (picture: Picture) =>
    api.upload<{ residence_doc_url?: string }>(
      '/api/auth/register-residence-doc',
      // It has to stay readable.
      await photoForm('residence_doc', 'residence.jpg', picture, 'event'),
    ),
  /** A member's own, as the profile shows it. */
  changeAvatar: async (picture: Picture) =>
    api.upload(
      '/api/users/me/avatar',
      await photoForm('avatar', 'avatar.jpg', picture, 'avatar'),
      'member',
      'members',
    ),
  /** Some services know the banner as a kind of avatar only. */
  changeCover: async (picture: Picture) => {
    // As small as a photo: the banner is a narrow strip.
    const form = await photoForm('cover', 'cover.jpg', picture, 'avatar');
    const sendTo = (address: string) => api.upload(address, form, 'member', 'members');
    const answer = await sendTo('/api/users/me/cover').catch(() => null);
    return answer?.success ? answer : sendTo('/api/users/me/avatar?type=cover');
  },
};
