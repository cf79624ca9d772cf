export async function registerPushToken(): Promise<string | null> {
  return null;
}

export async function stopPushes(): Promise<void> {}
