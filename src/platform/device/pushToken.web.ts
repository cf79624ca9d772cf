/** The browser app takes no pushes and never asks for the permission. */
export async function registerPushToken(): Promise<string | null> {
  return null;
}

export async function stopPushes(): Promise<void> {}
