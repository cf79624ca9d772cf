export async function shareText(message: string, title: string): Promise<string | null> {
  if ('share' in navigator) {
    await navigator.share({ text: message, title });
    return null;
  }
  const { setStringAsync } = await import('expo-clipboard');
  await setStringAsync(message);
  return 'Texte copié dans le presse-papier.';
}
