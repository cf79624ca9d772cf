import { type Picture, photoForm } from '../platform/device/pictures';
import { api, type ApiResponse } from './client/api';
import { changing } from './client/changing';
import { mediaAddress } from './client/mediaAddress';
import { API_BASE } from './client/transport';
import { notePictureChange } from './ownRecord';

const CHUNK = 0x8000;

/** A `data:` address, so that no file of the picture is left on the phone. */
function drawable(bytes: ArrayBuffer): string {
  const all = new Uint8Array(bytes);
  let text = '';
  for (let at = 0; at < all.length; at += CHUNK) {
    text += String.fromCharCode(...all.subarray(at, at + CHUNK));
  }
  // Phones and browsers recognise photos by their bytes, whatever the type says, but not SVG drawings.
  const type = text.startsWith('<') ? 'image/svg+xml' : 'image/jpeg';
  return `data:${type};base64,${btoa(text)}`;
}

const change = changing('member', 'members');

async function noted<Answer extends ApiResponse>(sending: Promise<Answer>): Promise<Answer> {
  const answer = await sending;
  if (answer.success) notePictureChange();
  return answer;
}

/** Not in `auth`, which every start of the app loads: pictures need code that only a few pages use. */
export const accountPictures = {
  sendAvatar: async (picture: Picture) =>
    noted(
      api.upload<{ avatar_url?: string }>(
        '/api/auth/register-avatar',
        await photoForm('avatar', 'avatar.jpg', picture, 'avatar'),
      ),
    ),
  sendResidenceDoc: async (picture: Picture) =>
    noted(
      api.upload<{ residence_doc_url?: string }>(
        '/api/auth/register-residence-doc',
        // As large as an event's photo, or its text could not be read.
        await photoForm('residence_doc', 'residence.jpg', picture, 'event'),
      ),
    ),
  /** An image's address cannot carry the member's token, so the document is loaded here. */
  residenceDoc: async (sent: string): Promise<ApiResponse<string>> => {
    const address = mediaAddress(sent) ?? '';
    // Never send the token to another host.
    if (!address.startsWith(`${API_BASE}/`)) return { success: true, data: address };
    const { data, ...answer } = await api.file(address.slice(API_BASE.length));
    return { ...answer, data: data && drawable(data) };
  },
  changeAvatar: async (picture: Picture) =>
    noted(
      change.upload(
        '/api/users/me/avatar',
        await photoForm('avatar', 'avatar.jpg', picture, 'avatar'),
      ),
    ),
  /** Where the path for banners fails, the one for avatars takes the banner. */
  changeCover: async (picture: Picture) => {
    const form = await photoForm('cover', 'cover.jpg', picture, 'avatar');
    const answer = await change.upload('/api/users/me/cover', form).catch(() => null);
    const again = () => change.upload('/api/users/me/avatar?type=cover', form);
    return noted(answer?.success ? Promise.resolve(answer) : again());
  },
};
