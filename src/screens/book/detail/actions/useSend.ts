import type { ApiResponse } from '../../../../api/client';
import { PermissionError } from '../../../../api/errors';
import { useToast } from '../../../../feedback/ToastProvider';

/** Sends a change. When it is refused or fails the member is told why, and there is no answer. */
export function useSend() {
  const { showToast } = useToast();
  return async <Data>(change: () => Promise<ApiResponse<Data>>) => {
    const answer = await Promise.resolve()
      .then(change)
      .catch((error: unknown) => ({
        success: false,
        // The service gives its reasons for these too.
        message: error instanceof PermissionError ? error.message : 'Erreur réseau',
      }));
    if (answer.success) return answer as ApiResponse<Data>;
    showToast(answer.message || 'Erreur', 'error');
    return null;
  };
}
