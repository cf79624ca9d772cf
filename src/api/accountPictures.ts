import { type Picture, pictureForm } from '../utils/pictures';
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
      await pictureForm('avatar', 'avatar.jpg', picture),
    ),
  sendResidenceDoc: async (picture: Picture) =>
    api.upload<{ residence_doc_url?: string }>(
      '/api/auth/register-residence-doc',
      await pictureForm('residence_doc', 'residence.jpg', picture),
    ),
  /** A member's own, as the profile shows it. */
  changeAvatar: async (picture: Picture) =>
    api.upload(
      '/api/users/me/avatar',
      await pictureForm('avatar', 'avatar.jpg', picture),
      'member',
      'members',
    ),
  /** Some services know the banner as a kind of avatar only. */
  changeCover: async (picture: Picture) => {
    const sendTo = async (address: string) =>
      api.upload(address, await pictureForm('cover', 'cover.jpg', picture), 'member', 'members');
    const answer = await sendTo('/api/users/me/cover').catch(() => null);
    return answer?.success ? answer : sendTo('/api/users/me/avatar?type=cover');
  },
};
