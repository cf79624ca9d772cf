import { Share } from 'react-native';

/** Returns a message for the member, or null. `link` is for iPhones, which share it beside the text. */
export async function shareText(
  message: string,
  title: string,
  link?: string,
): Promise<string | null> {
  await Share.share({ message, title, url: link });
  return null;
}
