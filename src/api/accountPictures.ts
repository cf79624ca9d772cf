import { type Picture, photoForm } from '../platform/device/pictures';
import { api, type ApiResponse } from './client/api';
import { changing } from './client/changing';
import { mediaAddress } from './client/mediaAddress';
import { API_BASE } from './client/transport';

const PART = 0x8000;

/** A picture's bytes as an address that can be drawn, so that no file is left on the phone. */
function drawable(bytes: ArrayBuffer): string {
  const all = new Uint8Array(bytes);
  let text = '';
  for (let at = 0; at < all.length; at += PART) {
    text += String.fromCharCode(...all.subarray(at, at + PART));
  }
  // Phones and browsers tell photos apart by their bytes, but not drawings.
  const type = text.startsWith('<') ? 'image/svg+xml' : 'image/jpeg';
  return `data:${type};base64,${btoa(text)}`;
}

/**
 * Pictures of a member. Apart from `auth`, which every start of the app loads: they bring code that
 * only some pages need.
 */
const change = changing('member', 'members');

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
  /** The document as an address to draw: the service gives it to its member and the administrators only. */
  residenceDoc: async (sent: string): Promise<ApiResponse<string>> => {
    const address = mediaAddress(sent) ?? '';
    // The token is for the service alone.
    if (!address.startsWith(`${API_BASE}/`)) return { success: true, data: address };
    const { data, ...answer } = await api.file(address.slice(API_BASE.length));
    return { ...answer, data: data && drawable(data) };
  },
  /** A member's own, as the profile shows it. */
  changeAvatar: async (picture: Picture) =>
    change.upload('/api/users/me/avatar', await photoForm('avatar', 'avatar.jpg', picture, 'avatar')),
  /** Some services know the banner as a kind of avatar only. */
  changeCover: async (picture: Picture) => {
    // As small as a photo: the banner is a narrow strip.
    const form = await photoForm('cover', 'cover.jpg', picture, 'avatar');
    const sendTo = (address: string) => change.upload(address, form);
    const answer = await sendTo('/api/users/me/cover').catch(() => null);
    return answer?.success ? answer : sendTo('/api/users/me/avatar?type=cover');
  },
};
