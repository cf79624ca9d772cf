import { Share } from 'react-native';

/** Opens the phone's share sheet. Gives what there is to say afterwards, if anything. */
export async function shareText(message: string, title: string): Promise<string | null> {
  await Share.share({ message, title });
  return null;
}
