import { Share } from 'react-native';

/**
 * Opens the phone's share sheet. Gives what there is to say afterwards, if anything. An iPhone hands
 * on the text's `link` by itself too.
 */
export async function shareText(
  message: string,
  title: string,
  link?: string,
): Promise<string | null> {
  await Share.share({ message, title, url: link });
  return null;
}
