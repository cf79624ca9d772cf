import { openShareSheet } from './systemWindow';

/** Returns a message for the member, or null. `link` is for iPhones, which share it beside the text. */
export async function shareText(
  message: string,
  title: string,
  link?: string,
): Promise<string | null> {
  await openShareSheet({ message, title, url: link });
  return null;
}
