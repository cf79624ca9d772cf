export async function registerPushToken(): Promise<string | null> {
  return null;
}

export const stopPushes = () => {};
