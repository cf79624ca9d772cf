/** Read only where the site is allowed to already: asking would pop up a question by itself. */
export async function readClipboard(): Promise<string> {
  const name = 'clipboard-read' as PermissionName;
  const { state } = await navigator.permissions.query({ name });
  return state === 'granted' ? navigator.clipboard.readText() : '';
}
