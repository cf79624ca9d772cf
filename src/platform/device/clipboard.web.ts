/** Reads only where the site already has the permission: otherwise the browser would ask the member. */
export async function readClipboard(): Promise<string> {
  const name = 'clipboard-read' as PermissionName;
  const { state } = await navigator.permissions.query({ name });
  return state === 'granted' ? navigator.clipboard.readText() : '';
}
